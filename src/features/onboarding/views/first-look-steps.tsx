// As soon as there are expenses: what the last months cost, and what a day may cost now.
import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ToneNoteRow } from '#core/ui/cards/accent-surfaces.tsx';
import { dayAllowanceProvider } from '#features/pulse/index.ts';
import { noteFirstLook, spendingSummaryProvider } from '../store/first-look.ts';
import { StepPage, type StepProps } from './step-page.tsx';

/**
 * Two pages that lay out figures worked out elsewhere: what was spent so far, and what today may
 * cost. Each reads one value from the store, notes on mount that it was opened, and renders
 * nothing while its value is missing. Amounts arrive in rials and become text through the money
 * formatter, in whose hands the currency shown lies.
 */
export function SpendingStep({ onNext }: StepProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const summary = useAtomValue(spendingSummaryProvider);
  // Runs once, on mount. It stands above the early return because hooks must run in the same order
  // on each render, so the note is made even if there is no summary yet.
  useEffect(() => noteFirstLook('history'), []);
  if (!summary) return null;
  // perMonth may be undefined, and that decides the wording below: the title then counts days and
  // the monthly average row is left out.
  const { days, months, count, largest, income, perMonth } = summary;
  // Already formatted text, currency included, so the titles can insert it as it is.
  const spent = money.ofRials(summary.spent);
  const largestText = t('بزرگ‌ترین خرج', 'Biggest expense', 'أكبر مصروف');
  // The title has three forms. Without perMonth, days = 12 gives “in the last 12 days”. With
  // perMonth, months = 1 gives “in the last month” without a number, and months = 3 gives “in the
  // last 3 months”. The deposits row needs an income above 0, so a zero is not shown.
  return (
    <StepPage
      body={t(
        `از روی ${count} تراکنشِ واقعیِ خودت — نه حدس.`,
        `Based on ${count} of your own real transactions — not a guess.`,
        `استنادًا إلى ${count} معاملة حقيقية لك — لا تخمينًا.`,
      )}
      icon="insights"
      primary={{ label: t(...words.next), onPress: onNext }}
      scene={{ name: 'whereWent', share: 0.3 }}
      title={
        perMonth === undefined
          ? t(
              `در ${days} روزِ گذشته ${spent} خرج کردی`,
              `You spent ${spent} in the last ${days} days`,
              `أنفقت ${spent} في آخر ${days} أيام`,
            )
          : months === 1
            ? t(`در ماهِ گذشته ${spent} خرج کردی`, `You spent ${spent} in the last month`, `أنفقت ${spent} في آخر شهر`)
            : t(
                `در ${months} ماهِ گذشته ${spent} خرج کردی`,
                `You spent ${spent} in the last ${months} months`,
                `أنفقت ${spent} في آخر ${months} أشهر`,
              )
      }
    >
      <div className="flex flex-col gap-8">
        {perMonth !== undefined && (
          <ToneNoteRow
            icon="calendar_month"
            text={t('هر ماه به‌طور میانگین', 'Average per month', 'المتوسط الشهري')}
            trailing={money.ofRials(perMonth)}
          />
        )}
        <ToneNoteRow
          icon="trending_up"
          text={`${largestText} · ${formatJalaliDateLong(largest.date, language)}`}
          trailing={money.ofRials(largest.amount)}
        />
        {income > 0 && (
          <ToneNoteRow
            icon="south_west"
            text={t('واریزی‌ها', 'Deposits', 'الإيداعات')}
            trailing={money.ofRials(income)}
          />
        )}
      </div>
    </StepPage>
  );
}

/**
 * Only the large figure is formatted here; the body text and the rows come ready from the
 * allowance. Each row's label is also its key, so two rows must not share a label.
 */
export function AllowanceStep({ onNext }: StepProps) {
  const t = useTexts();
  const money = useMoney();
  const allowance = useAtomValue(dayAllowanceProvider);
  // Noted under a different key from the spending page, so the two looks are recorded separately.
  useEffect(() => noteFirstLook('safe'), []);
  // When moving on, the registration flow passes over this step while there is no allowance. This
  // check covers one that disappears while the page is open.
  if (!allowance) return null;
  return (
    <StepPage
      body={allowance.text}
      icon="savings"
      primary={{ label: t(...words.next), onPress: onNext }}
      scene={{ name: 'safeWallet', share: 0.28 }}
      title={t('امروز چقدر می‌تونی خرج کنی؟', 'How much can you spend today?', 'كم يمكنك أن تنفق اليوم؟')}
    >
      <p className="text-center text-display font-black">{money.ofRials(allowance.rials)}</p>
      <div className="flex flex-col gap-8">
        {allowance.rows.map(({ label, value }) => (
          <ToneNoteRow key={label} text={label} trailing={value} />
        ))}
      </div>
    </StepPage>
  );
}
