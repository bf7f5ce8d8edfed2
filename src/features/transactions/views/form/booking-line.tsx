// What will be booked where, in one line above "Save": the keyboard hides the fields that say it, and a wrong guess should
// be seen and changed with one tap.
import { useAtomValue } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import { type CategorySuggestion, candidatesOf } from '#core/model/filing/suggest-category.ts';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showJalaliDatePicker } from '#core/ui/fields/jalali-date-picker.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { bankAccountsByIdProvider, pickAccount } from '#features/accounts/index.ts';
import { categoriesByIdProvider, showCategoryPicker } from '#features/categories/index.ts';
import type { TransactionForm } from '../../logic/form.ts';

/**
 * Turns the form into a row of small buttons, each showing a name, or a question where nothing is
 * known yet. Pressing one opens its picker, and the pick goes through a callback to the owner, who
 * passes the changed form back in. The row and its spoken text both get their names from
 * useBookedUnder, so they can't disagree. The row is hidden unless its stage is lower than 36rem,
 * and drops its icons below 24rem.
 */
export interface BookingLineProps {
  form: TransactionForm;
  suggestion: CategorySuggestion;
  onCategory: (categoryId: string) => void;
  onAccounts: (accounts: Partial<Pick<TransactionForm, 'accountId' | 'destinationAccountId'>>) => void;
  onDay: (day: Date) => void;
}

/**
 * One button of the row. The key must be unique among the entries, since React tells them apart by
 * it.
 */
interface Entry {
  readonly key: string;
  readonly icon: IconName;
  readonly text: string;
  readonly pick: () => unknown;
}

/** Passes on what was picked, if anything was. */
const take = async <T,>(picked: Promise<T | undefined>, onPicked: (value: T) => void) => {
  // Undefined means the picker was left without a choice, and then the form stays as it is. Only
  // undefined is held back.
  const value = await picked;
  if (value !== undefined) onPicked(value);
};

/** What was chosen or guessed so far, by its names. */
function useBookedUnder({ categoryId, accountId, destinationAccountId, date }: TransactionForm) {
  const t = useTexts();
  const language = useLanguage();
  // A name is undefined when the map has no record for the id, also when an id is set but its
  // record is not there. The row then shows its question, and the spoken text leaves the part out.
  const accountsById = useAtomValue(bankAccountsByIdProvider);
  // Counted in whole days, not hours. With today as day 100, a date on day 99 gives 1 and reads as
  // yesterday. A date ahead gives a negative age and is written out like any older one.
  const age = dayNumber(useAtomValue(todayProvider)) - dayNumber(date);
  return {
    category: useAtomValue(categoriesByIdProvider).get(categoryId ?? '')?.name,
    from: accountsById.get(accountId ?? '')?.name,
    to: accountsById.get(destinationAccountId ?? '')?.name,
    day: age === 0 ? t(...words.today) : age === 1 ? t(...words.yesterday) : formatJalaliDayMonth(date, language),
  };
}

/** The same for the ear. */
export function useBookingText(form: TransactionForm): string {
  const t = useTexts();
  const { category, from, to, day } = useBookedUnder(form);
  const isTransfer = form.type === 'enteghal';
  const kind = isTransfer ? t(...words.transfer) : form.type === 'daramad' ? t(...words.income) : t(...words.expense);
  // The filter drops both the parts that don't fit the type, which are false here, and the names
  // not found. A transfer gives kind, source, destination and day; the others give kind, category,
  // account and day.
  return [kind, !isTransfer && category, from, isTransfer && to, day].filter(Boolean).join(t('، ', ', ', '، '));
}

export function BookingLine({ form, suggestion, onCategory, onAccounts, onDay }: BookingLineProps) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const { category, from, to, day } = useBookedUnder(form);
  const { type, categoryId, accountId, destinationAccountId, date } = form;
  // Guesses show only until a category has a name to show; after that one button is enough.
  const likelyIds = category ? [] : candidatesOf(suggestion);
  // A suggestion may name a category that is not in the map, and such an id gets no button.
  const likely = likelyIds.map((id) => categoriesById.get(id)).filter((found) => found !== undefined);

  // A guess is booked with one tap, without a picker. The last entry opens the full picker, with
  // the ranked guesses passed along.
  const categoryEntries: readonly Entry[] = [
    ...likely.map(({ id, name }): Entry => ({ key: id, icon: 'auto_awesome', text: name, pick: () => onCategory(id) })),
    {
      key: 'category',
      icon: 'category',
      text: category ?? t('دسته؟', 'Category?', 'الفئة؟'),
      pick: () =>
        take(
          showCategoryPicker({
            type,
            title: t(...words.category),
            selectedId: categoryId,
            suggestedIds: suggestion.rankedCategoryIds,
          }),
          onCategory,
        ),
    },
  ];
  // The source account is passed as the exception, as a transfer goes between two different
  // accounts.
  const toEntry: Entry = {
    key: 'to',
    icon: 'swap_horiz',
    text: to ?? t('به حساب؟', 'To account?', 'إلى حساب؟'),
    pick: () =>
      take(
        pickAccount({
          title: t('به حساب', 'To account', 'إلى حساب'),
          selectedId: destinationAccountId,
          except: accountId,
        }),
        (picked) => onAccounts({ destinationAccountId: picked }),
      ),
  };
  // A transfer has no category but a second account, so it reads from, to, day. Other types read
  // guesses, category, account, day.
  const entries: readonly Entry[] = [
    ...(type === 'enteghal' ? [] : categoryEntries),
    {
      key: 'from',
      icon: 'account_balance_wallet',
      text: from ?? t('حساب؟', 'Account?', 'الحساب؟'),
      // Passes just the account that changed, so the destination is not overwritten.
      pick: () =>
        take(pickAccount({ title: t(...words.bankAccount), selectedId: accountId }), (picked) =>
          onAccounts({ accountId: picked }),
        ),
    },
    ...(type === 'enteghal' ? [toEntry] : []),
    {
      key: 'day',
      icon: 'calendar_today',
      text: day,
      pick: () => take(showJalaliDatePicker(date), onDay),
    },
  ];
  return (
    <fieldset
      aria-label={t('ثبت می‌شود در', 'Will be booked under', 'يُسجَّل في')}
      className="hidden min-w-0 flex-wrap items-center gap-6 [@container_stage_(height<24rem)]:[&_svg]:hidden [@container_stage_(height<36rem)]:flex"
    >
      {entries.map(({ key, icon, text, pick }) => (
        <AppButton icon={icon} key={key} label={text} onPress={() => void pick()} size="xs" variant="light" />
      ))}
    </fieldset>
  );
}
