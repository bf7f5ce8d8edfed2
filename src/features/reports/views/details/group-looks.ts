// The names, colours and icons of the groups into which a month is divided.
import { useAtomValue } from 'jotai';
import type { BreakdownDimension } from '#core/model/enums.ts';
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { iconFromKey } from '#core/ui/fields/icon-keys.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { accountColor, bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { categoriesByIdProvider, useCategoryColors } from '#features/categories/index.ts';
import { paymentMethodsProvider } from '#features/transactions/index.ts';
import type { ShownGroup } from '../../logic/breakdown-groups.ts';

/**
 * Turns a group of a month's breakdown into a name, a colour and an icon. The hook reads the
 * records for all three dimensions and returns a function that looks up a group's key among those
 * of the chosen one. What cannot be found, or has no name, gets a neutral look instead.
 */
export interface GroupLook {
  readonly name: string;
  readonly color: string;
  readonly icon: IconName;
}

const nameless: Readonly<Record<BreakdownDimension, (t: Texts) => string>> = {
  category: (t) => t('بدون دسته', 'No category', 'بدون فئة'),
  account: (t) => t('بدون حساب', 'No account', 'بدون حساب'),
  paymentMethod: (t) => t('بدون روش پرداخت', 'No method', 'بدون طريقة'),
};

export function useGroupLook(dimension: BreakdownDimension): (group: ShownGroup) => GroupLook {
  const t = useTexts();
  const colors = useColors();
  const categories = useAtomValue(categoriesByIdProvider);
  const colorIn = useCategoryColors();
  const accounts = useAtomValue(bankAccountsByIdProvider);
  const methods = useAtomValue(paymentMethodsProvider);
  // Gives undefined for a key without a record, and leaves the substitute to the returned
  // function.
  const lookOf = (key: string): GroupLook | undefined => {
    if (dimension === 'category') {
      const category = categories.get(key);
      return category && { name: category.name, color: colorIn(category), icon: iconFromKey(category.icon) };
    }
    if (dimension === 'account') {
      const account = accounts.get(key);
      return account && { name: account.name, color: accountColor(account), icon: 'account_balance' };
    }
    // A method's colour follows from its place in the list, starting over after the seventh: place
    // 8 gives 8 % 7 = 1, which is gold. Changing the order of the methods therefore changes their
    // colours.
    const place = methods.findIndex(({ id }) => id === key);
    const { primary, gold, info, success, warning, danger, neutral } = colors;
    const palette = [primary, gold, info, success, warning, danger, neutral];
    return place < 0
      ? undefined
      : { name: methods[place]!.name, color: palette[place % palette.length]!, icon: 'payments' };
  };
  return ({ keys, isRest }) => {
    // Comes before the lookup, so the rest is never named after its first key.
    if (isRest) return { name: t('سایر', 'Other', 'أخرى'), color: colors.neutral, icon: 'more_horiz' };
    // The test is on the name, so a record that has an empty one is also shown as nameless.
    const look = lookOf(keys[0] ?? '');
    return look?.name ? look : { name: nameless[dimension](t), color: colors.neutral, icon: 'help_outline' };
  };
}
