// What can be done with a card on home: its own actions, its size and settings, hiding and removing it.
import type { HomeWidgetSize } from '#core/model/enums.ts';
import type { Doc } from '#core/model/record.ts';
import { type HomeCard, type PlacedCard, pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showExplanation } from '#core/ui/messages/explanation.tsx';
import { isHiddenWhileEmpty, withoutCard } from '../logic/arrangement.ts';
import { changeCard, changeHome, saveCardSettings } from '../store/cards.ts';
import { kindsProvider } from '../store/kinds.ts';
import { sizeLooks } from './size-look.ts';

/**
 * The key is missing here because openCardOptions gives each option its index as key.
 */
interface CardOption extends Omit<ChoiceOption, 'key'> {
  readonly run: () => unknown;
}

/**
 * The sheet gets the options without their run functions and answers with a key, which leads back
 * to the option to run. A card whose kind is not known opens nothing.
 */
export async function openCardOptions(card: PlacedCard) {
  const kind = appStore().get(kindsProvider).get(card.key);
  if (!kind) return;
  const options = optionsOf(kind, card);
  const chosen = await showActionSheet({
    title: tr(...kind.title),
    options: options.map(({ run, ...option }, index) => ({ ...option, key: String(index) })),
  });
  // The key is a string, so the first option, "0", counts as chosen; as a number it would be taken
  // for a closed sheet.
  if (chosen) await options[Number(chosen)]!.run();
}

/**
 * Each entry depends on what the kind offers, and only removal is there for every card. A kind
 * that names no sizes with settings has them at all its sizes.
 */
function optionsOf(kind: HomeCard, card: PlacedCard): readonly CardOption[] {
  const { sizes, askSettings, sizesWithSettings = sizes, actions, isEmpty } = kind;
  const explanation = kind.explanation?.(appStore().get, card);
  // Shared by a kind's own actions and its settings. A step that yields nothing leaves the stored
  // settings alone, while an empty object is still saved.
  const keepSettings = async (step: (card: PlacedCard) => Promise<Doc | undefined>) => {
    const config = await step(card);
    if (config) await saveCardSettings(card.id, config);
  };
  const isHidden = isHiddenWhileEmpty(kind, card);
  const options: readonly (CardOption | false | undefined)[] = [
    explanation && {
      label: tr('چرا این عدد؟', 'Why this number?', 'لماذا هذا الرقم؟'),
      icon: 'info_outline',
      run: () => showExplanation(explanation, { step: kind.explanationStep?.(appStore().get, card) }),
    },
    ...(actions?.(card) ?? []).map(({ title, icon, run }) => ({
      label: tr(...title),
      icon,
      run: () => keepSettings(run),
    })),
    askSettings &&
      sizesWithSettings.includes(card.size) && {
        label: tr('تنظیمات', 'Settings', 'الإعدادات'),
        icon: 'tune',
        run: () => keepSettings(askSettings),
      },
    sizes.length > 1 && {
      label: tr('اندازه', 'Size', 'الحجم'),
      subtitle: tr(...sizeLooks[card.size].label),
      icon: 'aspect_ratio',
      run: () => changeSize(kind, card),
    },
    kind.glance && {
      label: tr('به صفحه‌ی اصلی گوشی', 'To phone home screen', 'إلى شاشة الهاتف الرئيسية'),
      icon: 'widgets',
      // The parameters are encoded, so an id with special characters stays in one piece.
      run: () => pushRoute(`/app/home-widget?${new URLSearchParams({ kind: 'glance', instance: card.id })}`),
    },
    isEmpty && {
      label: isHidden
        ? tr('نمایش حتی وقتی خالیه', 'Show even when empty', 'إظهار حتى عندما يكون فارغًا')
        : tr('وقتی خالیه پنهان کن', 'Hide when empty', 'إخفاء عندما يكون فارغًا'),
      icon: isHidden ? 'visibility' : 'visibility_off',
      // The choice is written out either way, true or false, and the other settings are carried
      // along.
      run: () => saveCardSettings(card.id, { ...card.config, hideWhenEmpty: !isHidden }),
    },
    { label: tr('حذف', 'Remove', 'حذف'), icon: 'delete_outline', tone: 'danger', run: () => removeCard(kind, card) },
  ];
  // Leaving out the gaps here, before the indexes are given, keeps keys and options in step: if
  // the explanation is missing, the next option has key "0".
  return options.filter((option) => !!option);
}

/**
 * Also called from the rows of the editor. Choosing the present size again, or closing the sheet,
 * writes nothing.
 */
export async function changeSize({ sizes }: HomeCard, { id, size }: PlacedCard) {
  const chosen = await showActionSheet<HomeWidgetSize>({
    title: tr('اندازه', 'Size', 'الحجم'),
    options: sizes.map((key) => ({
      key,
      label: tr(...sizeLooks[key].label),
      icon: sizeLooks[key].icon,
    })),
    present: size,
  });
  if (chosen && chosen !== size) await changeCard(id, { size: chosen });
}

/**
 * The title serves the question only; what is removed is decided by id, so a second card of the
 * same kind is not meant by it.
 */
async function removeCard({ title }: HomeCard, { id }: PlacedCard) {
  const name = tr(...title);
  const confirmed = await showConfirmSheet({
    title: tr(`حذفِ «${name}»؟`, `Remove “${name}”?`, `حذف «${name}»؟`),
    message: tr(
      'می‌توانی بعداً از «افزودن ویجت» برش گردانی.',
      'You can add it back later from “Add widget”.',
      'يمكنك إعادته لاحقًا من «إضافة ودجت».',
    ),
    confirmLabel: tr('حذف', 'Remove', 'حذف'),
    destructive: true,
  });
  if (confirmed) await changeHome((layout) => withoutCard(layout, id));
}
