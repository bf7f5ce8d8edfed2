// What kinds of accounts there are, as forms offer them.
import type { AccountType } from '#core/model/account-type.ts';
import type { Texts } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

/**
 * `as const satisfies` checks each type and icon name but keeps the literal types for whoever
 * reads the list. The text is a function of `t`, so the language is picked when it is shown, not
 * when this module loads.
 */
export const accountTypes = [
  { type: 'card', icon: 'credit_card', text: (t: Texts) => t('کارت بانکی', 'Bank card', 'بطاقة بنكية') },
  { type: 'cash', icon: 'payments', text: (t: Texts) => t('نقدی / کیف پول', 'Cash / wallet', 'نقدي / محفظة') },
  { type: 'deposit', icon: 'savings', text: (t: Texts) => t('سپرده / پس‌انداز', 'Deposit / savings', 'وديعة / ادخار') },
  { type: 'credit', icon: 'credit_score', text: (t: Texts) => t('کارت اعتباری', 'Credit card', 'بطاقة ائتمان') },
] as const satisfies readonly { type: AccountType; icon: IconName; text: (t: Texts) => string }[];
