// The first page: how the household stands, card by card, as the person arranged it.
import { useAtomValue } from 'jotai';
import { type ComponentType, type ReactNode, useEffect } from 'react';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { words } from '#core/model/words.ts';
import { Slot } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { requestSync } from '#core/storage/index.ts';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { promptInTurn } from '#core/ui/messages/prompt-queue.ts';
import { takeLostFocus } from '#core/ui/pages/lost-focus.ts';
import { loadNeedAskCard, needAskCategoriesProvider } from '#features/categories/index.ts';
import { factsQuestionProvider, loadFactsQuestion } from '#features/onboarding/index.ts';
import { offerTour } from '#features/tour/index.ts';
import { transactionsProvider } from '#features/transactions/index.ts';
import { homeSightProvider, shownCardsProvider } from '../store/cards.ts';
import { kindsProvider } from '../store/kinds.ts';
import { homeLayout } from '../store/layout.ts';
import { noteMilestones } from '../store/milestones.ts';
import {
  isDataKnownProvider,
  isSetupShownProvider,
  isTourDueProvider,
  setupStageProvider,
  setupTasksProvider,
} from '../store/setup.ts';
import { AddCardTile } from './add-card-tile.tsx';
import { CardGrid } from './card-grid.tsx';
import { HomeGreetingHeader } from './greeting-header.tsx';
import { useLoadedView } from './loaded-view.ts';
import { loadSetupCard } from './placed-card.tsx';

export { prepareFirstCards } from './placed-card.tsx';

/**
 * Pulling down asks for a sync, for the layout and for whatever the shown cards can renew
 * themselves. The last two run side by side, and the promise is settled when they are all done, or
 * as soon as one of them fails. A card whose kind has no renew adds undefined, which counts as
 * done at once.
 */
async function refresh() {
  const store = appStore();
  const kinds = store.get(kindsProvider);
  // This only starts the sync: its result is not waited for, so the pull may end before it.
  requestSync({ now: true });
  const cards = store.get(shownCardsProvider) ?? [];
  await Promise.all([store.set(homeLayout.provider, 'now'), ...cards.map(({ key }) => kinds.get(key)?.renew?.())]);
}

/**
 * Cards that are not known give a skeleton, while an empty list counts as known and gives the
 * grid. On the first day neither the tile for adding a card nor the foot is shown, and the intro
 * comes first in the grid.
 */
export function HomeScreen() {
  const cards = useAtomValue(shownCardsProvider);
  const isFirstDay = useAtomValue(setupStageProvider) === 'blank';
  const isKnown = useAtomValue(isDataKnownProvider);
  const isSetupShown = useAtomValue(isSetupShownProvider);
  const tasks = useAtomValue(setupTasksProvider);
  // Runs after the first render and again whenever the list of tasks is a new one. What
  // noteMilestones returns goes to React as the cleanup, so it may be nothing or a function, but
  // not a promise.
  useEffect(() => noteMilestones(tasks), [tasks]);
  const isTourDue = useAtomValue(isTourDueProvider);
  // The tour is offered when it becomes due, not at each render, and it goes through the prompt
  // queue instead of opening directly.
  useEffect(() => {
    if (isTourDue) void promptInTurn(() => offerTour('app-tour'));
  }, [isTourDue]);
  return (
    <PullToRefresh onRefresh={refresh}>
      <div className={`flex flex-col gap-20 px-16 pt-safe-16 ${isFirstDay ? 'pb-safe-24' : 'pb-safe-72'}`}>
        <HomeGreetingHeader />
        {cards ? (
          <CardGrid cards={cards} intro={<Intro />} isIntroFirst={isSetupShown || isFirstDay} />
        ) : (
          <LoadingSkeleton padding="none" />
        )}
        {cards && !isFirstDay && <AddCardTile />}
      </div>
      {isKnown && !isFirstDay && <Slot name="homeFoot" />}
    </PullToRefresh>
  );
}

/**
 * load must be the same function at each render, because useLoadedView finds prepared views by it
 * and starts its effect again when it changes. The children are a function, so the caller sets the
 * props of the view once it has arrived.
 */
interface LaterCardProps<Props> {
  load: () => Promise<ComponentType<Props>>;
  /** Keeps its room meanwhile. */
  place: ReactNode;
  children: (Card: ComponentType<Props>) => ReactNode;
}

/** A card that is put off takes the pressed button with it. */
function goOnFromNextCard() {
  // This runs after the old card has left the page. If the focus was in it, the browser has
  // dropped it to the body; if it is anywhere else, the person is busy there and it stays. The
  // wrapper of the intro gets it when there is one, without scrolling.
  if (document.activeElement !== document.body) return;
  document.querySelector<HTMLElement>('[data-card=intro]')?.focus({ preventScroll: true });
  takeLostFocus();
}

/** What most people do not need any more comes by itself, and home does without it when it cannot come. */
function LaterCard<Props>({ load, place, children }: LaterCardProps<Props>) {
  // The retry that comes with the view is left out here: after a failed load the place stays empty
  // for as long as this card is mounted.
  const [Card] = useLoadedView(load);
  // The effect does nothing when the card appears; the function it returns is the cleanup, which
  // React calls when the card goes.
  useEffect(() => goOnFromNextCard, []);
  if (Card === 'failed') return null;
  return Card ? children(Card) : place;
}

/**
 * A constant outside the component, so that each render passes the same function to useLoadedView.
 */
const loadWelcomeCard = async () => (await import('./setup/welcome-card.tsx')).WelcomeCard;

/** One thing at a time: the first steps, else a welcome or a question. */
function Intro() {
  // The order of the checks is the order of importance. Before the transactions are read only the
  // grey place is shown, then a failed first fetch wins over everything else. After that come the
  // setup, the welcome, the question about facts and the unclear categories: if the setup is shown
  // and a question waits too, only the setup appears.
  const isSetupShown = useAtomValue(isSetupShownProvider);
  const isFirstDay = useAtomValue(setupStageProvider) === 'blank';
  // Undefined means not read yet; an empty list is a read one.
  const isRead = useAtomValue(transactionsProvider) !== undefined;
  const factsQuestion = useAtomValue(factsQuestionProvider);
  const unclear = useAtomValue(needAskCategoriesProvider);
  const isMissingData = useAtomValue(firstFetchProvider) === 'failed';
  const { heights } = useAtomValue(homeSightProvider);
  // Whether there is something to ask turns out late: what the person already reads would jump.
  const place = !!heights.intro && <div className="skeleton-bar rounded-16" style={{ height: heights.intro }} />;
  if (!isRead) return place;
  if (isMissingData) return <MissingData />;
  // The keys make React build a new LaterCard when the step changes. Without them the old one
  // would keep its loaded view in its state, and the setup card would be drawn where the welcome
  // belongs. They also let the cleanup that moves the focus run between two steps.
  const content = isSetupShown ? (
    <LaterCard key="setup" load={loadSetupCard} place={place}>
      {(SetupCard) => <SetupCard />}
    </LaterCard>
  ) : isFirstDay ? (
    <LaterCard key="welcome" load={loadWelcomeCard} place={place}>
      {(WelcomeCard) => <WelcomeCard />}
    </LaterCard>
  ) : factsQuestion ? (
    <LaterCard key="facts" load={loadFactsQuestion} place={place}>
      {(FactsQuestion) => <FactsQuestion question={factsQuestion} />}
    </LaterCard>
  ) : (
    unclear.length > 0 && (
      <LaterCard key="needs" load={loadNeedAskCard} place={place}>
        {(NeedAskCard) => <NeedAskCard categories={unclear} />}
      </LaterCard>
    )
  );
  // goOnFromNextCard looks for this wrapper by its data-card. The tabIndex of -1 lets a script
  // focus it without making it a stop for the tab key.
  return (
    content && (
      <div className="outline-none" data-card="intro" tabIndex={-1}>
        {content}
      </div>
    )
  );
}

/** On a new phone that cannot fetch anything the cards speak of what little there is. */
function MissingData() {
  // Trying again only asks for a sync. The row goes away when firstFetchProvider no longer says
  // that the fetch has failed.
  const t = useTexts();
  return (
    <EmptyCardRow
      action={t(...words.retry)}
      icon="cloud_off"
      onPress={() => requestSync({ now: true })}
      text={t(
        'اطلاعاتت هنوز کامل به این گوشی نرسیده است.',
        'Not all of your data has reached this phone yet.',
        'لم تصل كل بياناتك إلى هذا الهاتف بعد.',
      )}
    />
  );
}
