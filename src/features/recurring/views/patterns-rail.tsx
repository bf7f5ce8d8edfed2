// Payments that repeat in the household's past, each ready to become a recurring one.
import { useAtom, useAtomValue } from 'jotai';
import { toPersianDigits } from '#core/model/format.ts';
import { useTexts } from '#core/state/language.ts';
import { SuggestionRail } from '#core/ui/suggestion-rail.tsx';
import { hideBalanceProvider } from '#features/accounts/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { periodLabel } from '../logic/schedule.ts';
import { dismissedPatternsProvider, recurringCandidatesProvider } from '../store/rules.ts';
import { openRecurringForm } from './open-rule-form.tsx';
import { prefillOf } from './pattern-prefill.ts';
import { usePatternLook } from './use-pattern-look.ts';

export function PatternsRail() {
  const t = useTexts();
  const lookOf = usePatternLook();
  const patterns = useAtomValue(recurringCandidatesProvider);
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const hideAmounts = useAtomValue(hideBalanceProvider);
  const [dismissed, setDismissed] = useAtom(dismissedPatternsProvider);
  const items = patterns.map((pattern, index) => {
    const { amount, ...look } = lookOf(pattern);
    const count = toPersianDigits(String(pattern.count));
    const every = periodLabel(pattern.period);
    return {
      // Patterns that differ only in their title share a key.
      id: `${index}|${pattern.key}`,
      pattern,
      ...look,
      detail: t(`${count} بار، هر ${every}`, `${count}x, every ${every}`, `${count} مرة، كل ${every}`),
      value: amount,
      actionLabel: t('بساز', 'Create', 'إنشاء'),
    };
  });
  const patternOf = (id: string) => items.find((item) => item.id === id)!.pattern;
  return (
    <SuggestionRail
      hideAmounts={hideAmounts}
      items={items}
      onAction={({ id }) => void openRecurringForm({ prefill: prefillOf(patternOf(id), categoriesById) })}
      onDismiss={({ id }) => setDismissed([...dismissed, patternOf(id).key])}
      subtitle={t(
        'الگوهایی که در تراکنش‌هایت تکرار شده‌اند',
        'Patterns that repeat in your transactions',
        'أنماط تتكرر في معاملاتك',
      )}
      title={t('پیشنهاد بر اساس تراکنش‌های تو', 'Based on your transactions', 'بناءً على معاملاتك')}
    />
  );
}
