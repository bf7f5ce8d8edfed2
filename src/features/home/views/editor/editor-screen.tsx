// Where a person arranges home: the order and the size of its cards, further ones, and ready-made layouts.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { words } from '#core/model/words.ts';
import type { HomeCard, PlacedCard } from '#core/navigation/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { optionsText } from '#core/ui/cards/card-options-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { takeTour } from '#features/tour/index.ts';
import { inOrder } from '../../logic/arrangement.ts';
import { arrangedCardsProvider, changeHome, emptyCardsProvider, isLayoutKnownProvider } from '../../store/cards.ts';
import { kindsProvider } from '../../store/kinds.ts';
import { resetHomeLayout } from '../../store/layout.ts';
import { addCard } from '../add-card.tsx';
import { CardIcon } from '../card-icon.tsx';
import { changeSize, openCardOptions } from '../card-options.ts';
import { sizeLooks } from '../size-look.ts';
import { LayoutPageContent, MoveHint } from './layout-page-content.tsx';
import { showReadyMadeLayouts } from './ready-made-sheet.tsx';

/**
 * The screen holds no draft: it draws the cards from the store, and each change is handed on at
 * once. That is why there is no button for saving, and why leaving the page needs no question.
 */
export function HomeEditorScreen() {
  const t = useTexts();
  const cards = useAtomValue(arrangedCardsProvider);
  const kinds = useAtomValue(kindsProvider);
  // Until the layout is known the header offers no actions, so nobody can reset or replace an
  // arrangement that has not been read yet. The list and the button for adding do not wait for
  // this.
  const isKnown = useAtomValue(isLayoutKnownProvider);
  // Every arranged card must have its kind in the map, as the row below also assumes; a key
  // without one would fail while drawing. The tour, in contrast, skips such cards.
  const titleOf = ({ key }: PlacedCard) => t(...kinds.get(key)!.title);
  // After a drag only the ids are passed on, in their new order, and inOrder applies them to the
  // layout that changeHome supplies. The list as drawn is therefore not written back as a whole,
  // and sizes or settings in it play no part in reordering.
  return (
    <AppPinnedHeaderPage
      actions={
        isKnown
          ? [
              {
                icon: 'dashboard',
                label: t('چیدمان‌های آماده', 'Ready-made layouts', 'تخطيطات جاهزة'),
                onPress: () => void showReadyMadeLayouts(),
              },
              {
                icon: 'explore',
                label: t('تور خانه', 'Home tour', 'جولة الرئيسية'),
                // The same tour whose hint decides in the setup store whether a tour is due; here
                // it can be taken at any time.
                onPress: () => void takeTour('app-tour'),
              },
              { icon: 'restart_alt', label: t(...words.reset), onPress: () => void reset() },
            ]
          : []
      }
      fallbackRoute="/app/home"
      maxVisibleActions={3}
      title={t('چیدمان خانه', 'Home layout', 'تخطيط الرئيسية')}
    >
      <LayoutPageContent>
        <MoveHint
          text={t(
            'دستگیره را بکش تا جابه‌جا شود؛ اندازه و تنظیمات را از همین ردیف عوض کن.',
            'Drag the handle to reorder; change size and settings from the row.',
            'اسحب المقبض لإعادة الترتيب؛ غيّر الحجم والإعدادات من الصف.',
          )}
        />
        {cards.length === 0 && (
          <p className="py-24 text-center text-body text-text-muted">
            {t(
              'ویجتی روی خانه نیست؛ یکی اضافه کن.',
              'No widgets on home; add one.',
              'لا ودجات في الرئيسية؛ أضف واحدة.',
            )}
          </p>
        )}
        <ReorderableList
          items={cards}
          nameOf={titleOf}
          onReordered={(moved) =>
            changeHome((layout) =>
              inOrder(
                layout,
                moved.map(({ id }) => id),
              ),
            )
          }
        >
          {(card, handle) => <CardRow card={card} handle={handle} kind={kinds.get(card.key)!} />}
        </ReorderableList>
        <AppButton
          fullWidth
          icon="add"
          label={t('افزودن ویجت', 'Add widget', 'إضافة ودجت')}
          onPress={() => void addCard()}
          variant="outline"
        />
      </LayoutPageContent>
    </AppPinnedHeaderPage>
  );
}

/**
 * The handle is made by the list and only placed here, so that dragging starts from it and leaves
 * the buttons of the row to their own presses.
 */
function CardRow({ kind, card, handle }: { kind: HomeCard; card: PlacedCard; handle: ReactNode }) {
  const t = useTexts();
  const title = t(...kind.title);
  // The same table of looks serves the size sheet and the sheet for adding, so a size has one name
  // and one icon in all three.
  const { icon, label } = sizeLooks[card.size];
  const size = t(...label);
  // With a single size the button stays as a muted, disabled label, so the size can still be read.
  // The options leave out their size entry by the same test.
  const canChange = kind.sizes.length > 1;
  // Compared by id, not by kind: of two cards of one kind only the one that is really hidden gets
  // the note. The row itself stays, so a hidden card can still be moved, changed or removed here.
  const isHidden = useAtomValue(emptyCardsProvider).some(({ id }) => id === card.id);
  // The spoken names of both buttons contain the card's title, since the same two buttons return
  // in every row and could not be told apart otherwise.
  return (
    <div className="capped-growth flex items-center rounded-16 border border-border bg-surface py-8 pe-4 shadow-raised">
      {handle}
      <CardIcon look="size-42" name={kind.icon} />
      <div className="flex whole-words flex-wrap items-center gap-x-8 gap-y-4 px-12">
        <span className="whole-words basis-[5rem]">
          <span className="block text-body-large font-bold">{title}</span>
          {isHidden && (
            <span className="block text-caption text-text-muted">
              {t('تا خالی است پنهان است', 'Hidden while it is empty', 'مخفية ما دامت فارغة')}
            </span>
          )}
        </span>
        <Button
          aria-label={t(`اندازه‌ی ${title}: ${size}`, `Size of ${title}: ${size}`, `حجم ${title}: ${size}`)}
          className={`flex min-h-32 items-center gap-4 rounded-full px-10 text-label-small font-bold ${
            canChange ? 'bg-primary-soft text-primary' : 'bg-surface-muted text-text-muted'
          }`}
          isDisabled={!canChange}
          onPress={() => void changeSize(kind, card)}
        >
          <Icon name={icon} size={13} />
          {size}
        </Button>
      </div>
      <IconActionButton
        color={colorOf('iconMuted')}
        icon="more_vert"
        label={optionsText(t, title)}
        onPress={() => void openCardOptions(card)}
      />
    </div>
  );
}

/**
 * Asks first, because the reset takes widgets, sizes and shortcuts together. It is no component,
 * so its texts come from tr and not from the hook.
 */
async function reset() {
  const confirmed = await showConfirmSheet({
    title: tr('بازگشت به چیدمان پیش‌فرض؟', 'Reset to default layout?', 'العودة إلى التخطيط الافتراضي؟'),
    message: tr(
      'همه‌ی تغییراتِ چیدمانِ خانه (ویجت‌ها، اندازه‌ها و میانبرها) حذف می‌شود.',
      'All home layout changes (widgets, sizes and shortcuts) will be removed.',
      'سيتم حذف كل تغييرات تخطيط الرئيسية (الودجات والأحجام والاختصارات).',
    ),
    confirmLabel: tr(...words.reset),
    destructive: true,
  });
  // The order of the test matters: without a yes the right side is not evaluated, so nothing is
  // reset and no message appears. After a yes the reset runs, and only a result that is not ok
  // brings the toast; success is not announced.
  if (confirmed && !(await resetHomeLayout()).ok) showFailureToast();
}
