// Which card of home a widget shows, before it is placed and afterwards.
import { useAtomValue } from 'jotai';
import type { Texts } from '#core/model/language.ts';
import { linkWidget, type PlacedWidget } from '#core/platform/widgets.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { type GlanceCard, sizeLooks } from '#features/home/index.ts';
import { placedProvider } from '../../store/placed.ts';
import { glanceNoteText, noCardText } from './texts.ts';

/**
 * Lets someone pick a home card for a glance widget, in two situations that share one action
 * sheet. Before placing, the pick is only reported to the parent, which holds it. For a widget
 * that stands on the screen already, the pick is linked to that widget at once. Both name a card
 * by its kind and its size, and both leave things as they are when the sheet gives no card back.
 */
const whichText = (t: Texts) => t('کدام ویجتِ خانه؟', 'Which home widget?', 'أي ودجة من الرئيسية؟');

/** A card may stand on home more than once. */
const nameOf = (t: Texts, { card, kind }: GlanceCard) => `${t(...kind.title)} · ${t(...sizeLooks[card.size].label)}`;

/**
 * Answers with the id of the picked card, since the ids serve as option keys. It runs after a
 * press and not while rendering, so it writes its texts with tr and not with the hook's t.
 */
const chooseCard = (cards: readonly GlanceCard[], chosenId: string | undefined) =>
  showActionSheet({
    title: whichText(tr),
    options: cards.map((shown) => ({ key: shown.card.id, label: nameOf(tr, shown), icon: shown.kind.icon })),
    present: chosenId,
  });

interface GlanceChoiceProps {
  cards: readonly GlanceCard[];
  chosen: GlanceCard | undefined;
  onChosen: (cardId: string) => void;
}

/**
 * Keeps no choice of its own: the chosen card comes in and the new id goes out. Without a chosen
 * card the tile has no press action and no chevron, and says that there is no card.
 */
export function GlanceChoice({ cards, chosen, onChosen }: GlanceChoiceProps) {
  const t = useTexts();
  const choose = async () => {
    const cardId = await chooseCard(cards, chosen?.card.id);
    // An empty answer must not reach the parent, where it would replace the present choice.
    if (cardId) onChosen(cardId);
  };
  return (
    <div className="flex flex-col gap-8">
      <AppCard onPress={chosen && (() => void choose())} padding="capped-growth flex items-center gap-12 p-14">
        <IconTile icon={chosen?.kind.icon ?? 'widgets'} />
        <span className="whole-words">
          <span className="block text-body font-bold">{whichText(t)}</span>
          <span className="block text-caption text-text-muted">{chosen ? nameOf(t, chosen) : noCardText(t)}</span>
        </span>
        {chosen && <Icon className="text-icon-muted" name="chevron_right" size={20} />}
      </AppCard>
      <p className="text-caption text-text-muted">{glanceNoteText(t)}</p>
    </div>
  );
}

/** Those that stand there already can show another card. */
export function PlacedGlances({ cards }: { cards: readonly GlanceCard[] }) {
  const t = useTexts();
  // The provider lists placed widgets of other kinds too, and only a glance shows a card of home.
  const placed = useAtomValue(placedProvider).filter(({ kind }) => kind === 'glance');
  if (placed.length === 0) return null;
  return (
    <section>
      <SectionHeading title={t('ویجت‌های روی صفحه', 'Widgets on your screen', 'الودجات على الشاشة')} />
      <GroupedListCard>
        {placed.map((widget) => (
          <PlacedGlance cards={cards} key={widget.id} widget={widget} />
        ))}
      </GroupedListCard>
    </section>
  );
}

interface PlacedGlanceProps {
  widget: PlacedWidget;
  cards: readonly GlanceCard[];
}

/**
 * One placed widget with the card it shows now. Its number in the title is the widget's own id,
 * while instanceId is the id of the card linked to it; the two must not be mixed up when linking.
 */
function PlacedGlance({ widget: { id, instanceId }, cards }: PlacedGlanceProps) {
  const t = useTexts();
  // Finds nothing when the widget has no card linked, or when its card is not among those given;
  // both read as not linked, and a new card can still be picked.
  const shown = cards.find(({ card }) => card.id === instanceId);
  const change = async () => {
    const cardId = await chooseCard(cards, instanceId);
    // The order matters: without a pick nothing is linked and no toast appears. With one,
    // linkWidget runs and only its refusal is told; success brings no message here.
    if (cardId && !linkWidget(id, cardId)) showFailureToast();
  };
  return (
    <div className="flex flex-wrap items-center gap-10 p-14">
      <span className="min-w-0 flex-1 basis-[8rem]">
        <span className="block text-body font-bold">{t(`ویجت ${id}`, `Widget ${id}`, `ودجة ${id}`)}</span>
        <span className="block text-caption text-text-muted">
          {shown ? nameOf(t, shown) : t('به ویجتی وصل نیست', 'Not linked to a widget', 'غير مرتبطة بودجة')}
        </span>
      </span>
      <AppButton
        disabled={cards.length === 0}
        icon="swap_horiz"
        label={t('تغییر ویجت', 'Change widget', 'تغيير الودجة')}
        onPress={() => void change()}
        size="sm"
        variant="tertiary"
      />
    </div>
  );
}
