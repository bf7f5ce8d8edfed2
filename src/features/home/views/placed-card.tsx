// One card on home in its frame. Until its feature has brought the view, a grey box of its own height keeps the place.

import { atom, type Getter, useAtomValue } from 'jotai';
import { Component, type ReactNode, useId, useMemo } from 'react';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { goToRoute, type HomeCard, type PlacedCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { useLongPressAround } from '#core/ui/buttons/long-press.ts';
import { AllLink } from '#core/ui/buttons/small-links.tsx';
import { CardOptionsButton } from '#core/ui/cards/card-options-button.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { ExplainButton } from '#core/ui/messages/explanation.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { homeSightProvider, saveCardSettings } from '../store/cards.ts';
import { firstKinds, kindsProvider } from '../store/kinds.ts';
import { hasFingerprintProvider } from '../store/setup.ts';
import { openHomeEditor } from './add-card-tile.tsx';
import { prepareView, useLoadedView } from './loaded-view.ts';

/**
 * The code of the options is fetched when they are first opened, so home does not have to wait for
 * it.
 */
const openOptions = async (card: PlacedCard) => (await import('./card-options.ts')).openCardOptions(card);

/** The cards with which home begins are there in its first picture; on a new phone also the first steps with the app. */
export async function prepareFirstCards() {
  // Each prepared view lands in the map that useLoadedView reads for its first state, so this has
  // to be done before home is drawn to have its effect. No remembered cards means that home has
  // not been seen here. If one load fails the whole promise fails, but the views that came stay in
  // the map, and a card whose view is absent loads it again itself.
  const store = appStore();
  const isNewHere = store.get(homeSightProvider).cards.length === 0;
  await Promise.all([
    ...firstKinds.map(({ view }) => prepareView(view)),
    ...(isNewHere ? [prepareView(loadSetupCard), store.set(hasFingerprintProvider)] : []),
  ]);
}

/**
 * Both prepareFirstCards and the intro of home must use this very function: the map of views goes
 * by the function, and a second one with the same content would not find what was prepared.
 */
export const loadSetupCard = async () => (await import('./setup/setup-card.tsx')).SetupCard;

/**
 * A card whose kind is not known keeps a grey place. The key makes React start afresh when the
 * kind changes, so the view loaded for the former kind is not kept.
 */
export function PlacedCardView({ card }: { card: PlacedCard }) {
  const kind = useAtomValue(kindsProvider).get(card.key);
  return kind ? <KnownCard card={card} key={kind.key} kind={kind} /> : <CardSkeleton card={card} />;
}

const usualHeights = { small: 130, medium: 170, large: 320 } as const;

function CardSkeleton({ card }: { card: PlacedCard }) {
  const { heights } = useAtomValue(homeSightProvider);
  // The height last seen for this very card comes first, then that of its kind, then the usual one
  // for its size. A medium card with neither of the first two gets 170; if its kind says 200 it
  // gets 200, and if it was last seen at 184 it gets 184.
  const usual = useAtomValue(kindsProvider).get(card.key)?.height ?? usualHeights[card.size];
  return <div aria-hidden="true" className="skeleton-bar rounded-16" style={{ height: heights[card.id] ?? usual }} />;
}

/** On a new device what a card speaks of may still be on its way: nothing here does not mean that there is nothing. */
const isStillFetched = (get: Getter, kind: HomeCard, card: PlacedCard) =>
  get(firstFetchProvider) === 'running' && (kind.isEmpty?.(get, card) ?? false);

function KnownCard({ kind, card }: { kind: HomeCard; card: PlacedCard }) {
  // retry sets the view back to undefined, which shows the skeleton and makes the effect in
  // useLoadedView load once more.
  const [View, retry] = useLoadedView(kind.view);
  // Rows inside may have a long touch of their own.
  const longPress = useLongPressAround(kind.hasOwnLongPress ? undefined : openHomeEditor);
  // Jotai knows an atom by its identity. One made anew at each render would be a new subscription
  // each time and could render without end, so it is kept until the kind or the card changes. The
  // same holds for the two atoms in CardFrame.
  const isWaiting = useAtomValue(useMemo(() => atom((get) => isStillFetched(get, kind, card)), [kind, card]));
  // 'failed' is a text and so passes the first check, but waiting still wins: a card that is both
  // shows grey until the fetch is over.
  if (!View || isWaiting) return <CardSkeleton card={card} />;
  // A view that did not load and a view that throws while drawing end in the same FailedCard, each
  // with its own way to try again. Both stand inside the frame, if the kind uses it, so title and
  // options can still be reached.
  const content =
    View === 'failed' ? (
      <FailedCard onRetry={retry} />
    ) : (
      <CardBoundary>
        <View
          card={card}
          keepSettings={(config) => void saveCardSettings(card.id, config)}
          openOptions={() => void openOptions(card)}
        />
      </CardBoundary>
    );
  // Two names separated by a space, one for this card and one for its kind: id 7 with the key
  // balance gives "home.widget.7 home.balance".
  return (
    <TourTarget stepKey={`home.widget.${card.id} home.${card.key}`}>
      <div {...longPress}>
        {kind.hasOwnFrame ? (
          content
        ) : (
          <CardFrame card={card} kind={kind}>
            {content}
          </CardFrame>
        )}
      </div>
    </TourTarget>
  );
}

function CardFrame({ kind, card, children }: { kind: HomeCard; card: PlacedCard; children: ReactNode }) {
  const t = useTexts();
  // An id from useId differs for each frame, so two cards of the same kind do not share the id of
  // a heading.
  const titleId = useId();
  // Read through get, the explanation follows the state it is made from. A kind without one gives
  // undefined, and the button is left out.
  const explanation = useAtomValue(useMemo(() => atom((get) => kind.explanation?.(get, card)), [kind, card]));
  const step = useAtomValue(useMemo(() => atom((get) => kind.explanationStep?.(get, card)), [kind, card]));
  return (
    <section>
      <div className="flex min-h-40 items-center gap-x-4 pb-8">
        <h2 className="line-clamp-2 whole-words text-title" id={titleId}>
          {t(...kind.title)}
        </h2>
        <ActsOn value={titleId}>
          <div className="ms-auto flex items-center gap-x-4">
            {/* Half a row has no room for it; the options have it too. */}
            {explanation && card.size !== 'small' && <ExplainButton explanation={explanation} step={step} />}
            {kind.page && card.size !== 'small' && <AllLink onPress={() => goToRoute(kind.page!)} />}
            <CardOptionsButton title={t(...kind.title)} onPress={() => void openOptions(card)} />
          </div>
        </ActsOn>
      </div>
      {children}
    </section>
  );
}

/** A card that fails leaves the others alone. */
class CardBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };
  /**
   * React calls this when something below throws while rendering. Errors in a press or in a
   * promise do not come here.
   */
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override render() {
    // Trying again clears the flag and mounts the view anew; if it throws once more, the flag is
    // set again and this row returns.
    return this.state.hasFailed ? (
      <FailedCard onRetry={() => this.setState({ hasFailed: false })} />
    ) : (
      this.props.children
    );
  }
}

function FailedCard({ onRetry }: { onRetry: () => void }) {
  const t = useTexts();
  return (
    <EmptyCardRow
      action={t('تلاش دوباره', 'Try again', 'إعادة المحاولة')}
      icon="error_outline"
      onPress={onRetry}
      text={t('این کارت باز نشد', 'This card could not open', 'تعذر فتح هذه البطاقة')}
    />
  );
}
