// Says that a day of the month is one of the Persian calendar, where somebody may mean another one.
import { useAtomValue } from 'jotai';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';

export function PersianMonthNote() {
  const t = useTexts();
  const language = useLanguage();
  const today = formatJalaliDayMonth(useAtomValue(todayProvider), language);
  if (language === 'fa') return null;
  return (
    <p className="ps-4 pt-4 text-caption text-text-muted">
      {t('', `By the Persian calendar: today is ${today}.`, `بحسب التقويم الفارسي: اليوم هو ${today}.`)}
    </p>
  );
}
