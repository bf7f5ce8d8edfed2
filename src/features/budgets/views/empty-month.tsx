// A month without budgets: where the money goes, and the ways to a first cap.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { addMonths, formatJalaliMonthYear, type YearMonth } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { budgetsOfMonth } from '../store/budgets.ts';
import { copyLastMonth } from '../store/changes.ts';
import { spendingOfMonth, suggestionsForMonth } from '../store/month.ts';
import { SpendingCard } from './spending-card.tsx';
import { SuggestedBudgets } from './suggested-budgets.tsx';

export interface EmptyMonthProps {
  month: YearMonth;
  /** Absent for whoever may not. */
  onCreate: (() => void) | undefined;
}

/**
 * Spending is shown to everyone once it is known, but the two shortcuts to a budget, last month's
 * caps and the suggestions, need the right to create. The spending card gets no link for
 * unbudgeted categories, as the suggestions already stand right below.
 */
export function EmptyMonth({ month, onCreate }: EmptyMonthProps) {
  const t = useTexts();
  const spending = useAtomValue(spendingOfMonth(month));
  const suggestions = useAtomValue(suggestionsForMonth(month));
  return (
    <div className="flex flex-col gap-20">
      {spending && <SpendingCard onUnbudgeted={undefined} spending={spending} />}
      <EmptyStateView
        actionLabel={t(...words.letsGo)}
        icon="savings"
        message={t(
          'برای هر دسته یه سقف بذار؛ وقتی هنوز می‌شه کاری کرد، می‌بینی که پر می‌شه.',
          'Set a limit for a category and see it fill up while there is still time to act.',
          'ضع سقفًا لكل فئة وشاهده يمتلئ بينما لا يزال هناك وقت للتصرف.',
        )}
        onAction={onCreate}
        title={t(
          'می‌خوای با هم شروع کنیم به ثبت بودجه‌هات؟',
          'Want to start setting up your budgets together?',
          'هل نبدأ معًا بإعداد ميزانياتك؟',
        )}
      />
      {onCreate && (
        <>
          <LastMonthsCaps month={month} />
          <SuggestedBudgets
            month={month}
            suggestions={suggestions}
            title={t('با یک ضربه بودجه بساز', 'Create a budget in one tap', 'أنشئ ميزانية بنقرة واحدة')}
          />
        </>
      )}
    </div>
  );
}

/** Those that ended with the month before can be had again. */
function LastMonthsCaps({ month }: { month: YearMonth }) {
  const t = useTexts();
  // Steps back by calendar month, so the first month of a year leads to the last month of the year
  // before.
  const last = addMonths(month, -1);
  const name = formatJalaliMonthYear(last, useLanguage());
  // While last month's budgets are being read, or when they could not be, the list is empty and
  // the offer stays hidden instead of showing a state of its own.
  const { value: budgets = [] } = useAtomValue(budgetsOfMonth(last));
  const [copying, setCopying] = useState(false);
  // One active budget is enough for the offer, since only active caps are to be recreated. The
  // check stands after the hooks, which must run on each render.
  if (!budgets.some(({ isActive }) => isActive)) return null;
  // Failure ends in a toast here, so the promise does not reject and the button can start it
  // without awaiting it.
  const copy = async () => {
    setCopying(true);
    try {
      // The argument is the month to fill, not the one to copy from.
      tellCopied(await copyLastMonth(month));
    } catch (error) {
      showErrorToast(error);
    } finally {
      // Runs after success and failure alike; without it a failed copy would leave the button
      // loading and the person could not try again.
      setCopying(false);
    }
  };
  return (
    <div className="flex flex-col items-center gap-4 text-center">
      <AppButton
        icon="content_copy"
        label={t(`آوردنِ بودجه‌های ${name}`, `Bring in ${name} budgets`, `إحضار ميزانيات ${name}`)}
        loading={copying}
        onPress={() => void copy()}
        size="md"
        variant="ghost"
      />
      <p className="text-caption text-text-muted">
        {t(
          'سقف‌های فعالِ ماه قبل را در همین ماه بساز.',
          'Recreate last month’s active caps in this month.',
          'أعد إنشاء السقوف النشطة للشهر الماضي في هذا الشهر.',
        )}
      </p>
    </div>
  );
}

/**
 * Tells three outcomes apart. With 3 copied and 2 skipped it reports 3 added and does not mention
 * the rest; with 0 and 2 it says that these categories already have a budget; with 0 and 0 that
 * there was nothing active to copy. It uses tr instead of the hook because it runs after an await,
 * outside rendering.
 */
function tellCopied({ copied, skipped }: { readonly copied: number; readonly skipped: number }) {
  const title =
    copied > 0
      ? tr(
          `${copied} بودجه اضافه شد`,
          copied === 1 ? '1 budget added' : `${copied} budgets added`,
          `تمت إضافة ${copied} ميزانية`,
        )
      : skipped > 0
        ? tr(
            'همه‌ی این دسته‌ها همین حالا بودجه دارند',
            'All of those categories already have a budget',
            'كل هذه الفئات لديها ميزانية بالفعل',
          )
        : tr('بودجه‌ی فعالی در ماه قبل نبود', 'No active budgets last month', 'لا توجد ميزانيات نشطة الشهر الماضي');
  // Nothing copied is not an error, so it is told in the neutral kind.
  showToast({ kind: copied > 0 ? 'success' : 'info', title });
}
