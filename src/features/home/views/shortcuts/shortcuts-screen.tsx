// Where a person chooses the shortcuts of one card, and their order.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { words } from '#core/model/words.ts';
import { usePage } from '#core/navigation/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { SelectionCheckMark } from '#core/ui/lists/selection-bar.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { settingsWith, shortcutsOf } from '../../logic/shortcuts.ts';
import { arrangedCardsProvider, saveCardSettings } from '../../store/cards.ts';
import { type SectionShortcut, shortcutChoicesProvider } from '../../store/shortcuts.ts';
import { LayoutPageContent, MoveHint } from '../editor/layout-page-content.tsx';
import { ShortcutIcon } from './shortcut-icon.tsx';

/**
 * The list asks this for the name of an item, so it gets the full title and not the short one.
 */
const titleOf = ({ title }: SectionShortcut) => title;

/**
 * The screen holds no draft of the shortcuts. What it shows comes from the atoms, and adding,
 * removing and moving each go through `save` at once, so there is no button to confirm the whole.
 */
export function ShortcutsScreen() {
  const t = useTexts();
  const { instanceId = '' } = usePage().params;
  // With no card of this id the settings count as empty, and the page still renders instead of
  // failing.
  const config = useAtomValue(arrangedCardsProvider).find(({ id }) => id === instanceId)?.config ?? {};
  const choices = useAtomValue(shortcutChoicesProvider);
  // Worked out by the same function as on the card itself, so the editor and the card agree on
  // what is shown and in which order.
  const shown = shortcutsOf(choices, config);
  const routes = shown.map(({ route }) => route);
  // `next` is the whole list that should remain, in its new order, not just the change. `config`
  // is spread first so that the card's other settings survive, and what `settingsWith` returns
  // wins over the old values. It also takes all `choices`, so it can tell what has been left out.
  const save = (next: readonly string[]) => saveCardSettings(instanceId, { ...config, ...settingsWith(choices, next) });
  // `includes` compares objects by identity, so `shortcutsOf` has to hand back the very objects
  // from `choices`; copies would be offered a second time. A sheet that completes with nothing
  // saves nothing. New routes go to the end in the order of the taps: with a and b shown, choosing
  // d and then c saves a, b, d, c.
  const add = async () => {
    const added = await chooseShortcuts(choices.filter((choice) => !shown.includes(choice)));
    if (added) await save([...routes, ...added]);
  };
  // Asks first, and saves only after a yes.
  const reset = async () => {
    // `order` and `hidden` are named only to keep them out of `rest`. The keys are removed, not
    // set to empty lists, which would be a choice of its own; the card's other settings are kept.
    const { order, hidden, ...rest } = config;
    if (await confirmReset()) await saveCardSettings(instanceId, rest);
  };
  // The reorderable list gets its items with the route as `id`, so a route may appear only once
  // among them. After a move it hands over the items in their new order, and their routes alone
  // are saved.
  return (
    <AppPinnedHeaderPage
      actions={[{ icon: 'restart_alt', label: t(...words.reset), onPress: () => void reset() }]}
      fallbackRoute="/app/home"
      title={t('شخصی‌سازی', 'Customise', 'تخصيص')}
    >
      <LayoutPageContent>
        <MoveHint
          text={t(
            'دستگیره را بکش تا جابه‌جا شود؛ برای حذف روی × بزن.',
            'Drag the handle to reorder; tap × to remove.',
            'اسحب المقبض لإعادة الترتيب؛ اضغط × للحذف.',
          )}
        />
        {shown.length === 0 && (
          <p className="py-24 text-center text-body text-text-muted">
            {t('میانبری انتخاب نشده؛ یکی اضافه کن.', 'No shortcuts yet; add one.', 'لا اختصارات بعد؛ أضف واحدًا.')}
          </p>
        )}
        <ReorderableList
          items={shown.map((shortcut) => ({ ...shortcut, id: shortcut.route }))}
          nameOf={titleOf}
          onReordered={(moved) => save(moved.map(({ route }) => route))}
        >
          {(shortcut, handle) => (
            <div className="capped-growth flex items-center gap-12 rounded-16 border border-border bg-surface py-8 pe-12 shadow-raised">
              {handle}
              <ShortcutIcon look="size-42 rounded-12" shortcut={shortcut} />
              <span className="line-clamp-2 whole-words text-body-large font-bold">{shortcut.title}</span>
              <Button
                aria-label={t(`حذف ${shortcut.title}`, `Remove ${shortcut.title}`, `حذف ${shortcut.title}`)}
                className="grid size-40 shrink-0 place-items-center rounded-full bg-danger/10 text-danger"
                onPress={() => {
                  tick();
                  // Removing is saving the list without this route. It takes effect without a
                  // question, since the shortcut can be added again from the sheet below.
                  void save(routes.filter((route) => route !== shortcut.route));
                }}
              >
                <Icon name="close" size={17} />
              </Button>
            </div>
          )}
        </ReorderableList>
        <AppButton
          fullWidth
          icon="add"
          label={t('افزودن آیتم', 'Add item', 'إضافة عنصر')}
          onPress={() => void add()}
          variant="outline"
        />
      </LayoutPageContent>
    </AppPinnedHeaderPage>
  );
}

/**
 * Called from a press handler and not while rendering, so the texts come from `tr`; the hook
 * `useTexts` would not be allowed here.
 */
const confirmReset = () =>
  showConfirmSheet({
    title: tr('بازگشت به چیدمان پیش‌فرض؟', 'Reset to default layout?', 'العودة إلى التخطيط الافتراضي؟'),
    message: tr(
      'همه‌ی تغییراتِ میانبرهای خانه حذف می‌شود.',
      'All home shortcut changes will be removed.',
      'ستُزال جميع تغييرات اختصارات الصفحة الرئيسية.',
    ),
    confirmLabel: tr(...words.reset),
    destructive: true,
  });

/** Completes with the routes in the order in which they were chosen, or with nothing. */
const chooseShortcuts = (choices: readonly SectionShortcut[]) =>
  showAppSheet<readonly string[]>(() => <ShortcutsSheet choices={choices} />);

/**
 * Knows nothing of the card: it gets the choices that are still free and gives back routes, and
 * saving is left to `add`.
 */
function ShortcutsSheet({ choices }: { choices: readonly SectionShortcut[] }) {
  const t = useTexts();
  // Closing with a value completes the promise that `chooseShortcuts` returned.
  const close = useCloseSheet();
  const [chosen, setChosen] = useFormState<readonly string[]>([]);
  // The array keeps the order of the taps, and that order becomes the order on the card. Tapping
  // a, b and then a again leaves b; one more tap on a gives b, a.
  const toggle = (route: string) =>
    setChosen(chosen.includes(route) ? chosen.filter((other) => other !== route) : [...chosen, route]);
  // The button stays disabled while nothing is chosen, so it cannot hand an empty list to `add`.
  // Its label counts what is chosen so far.
  return (
    <AppSheetFrame
      footer={
        <AppButton
          disabled={chosen.length === 0}
          fullWidth
          label={t(`افزودن (${chosen.length})`, `Add (${chosen.length})`, `إضافة (${chosen.length})`)}
          onPress={() => close(chosen)}
        />
      }
      title={t('افزودن آیتم', 'Add item', 'إضافة عنصر')}
    >
      {choices.length === 0 && (
        <p className="py-24 text-center text-body text-text-muted">
          {t(
            'همه‌ی ابزارهای در دسترس در این گروه هستند',
            'All available tools are already in this group',
            'جميع الأدوات المتاحة موجودة في هذه المجموعة',
          )}
        </p>
      )}
      <ul className="flex flex-col gap-6">
        {choices.map((shortcut) => {
          // Drives the pressed state for screen readers, the border and the check mark together,
          // so the three cannot disagree.
          const isChosen = chosen.includes(shortcut.route);
          return (
            <li key={shortcut.route}>
              <Button
                aria-pressed={isChosen}
                className={`flex w-full items-center gap-10 rounded-16 border px-10 py-8 text-start ${
                  isChosen ? 'border-primary bg-primary/8' : 'border-border bg-surface'
                }`}
                onPress={() => {
                  tick();
                  toggle(shortcut.route);
                }}
              >
                <ShortcutIcon look="size-34 rounded-12" shortcut={shortcut} />
                <span className="line-clamp-2 whole-words text-body-large font-bold">{shortcut.title}</span>
                <SelectionCheckMark selected={isChosen} />
              </Button>
            </li>
          );
        })}
      </ul>
    </AppSheetFrame>
  );
}
