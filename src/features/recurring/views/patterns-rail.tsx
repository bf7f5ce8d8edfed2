// Payments that repeat in the household's past, each ready to become a recurring one.
import { useAtomValue, useSetAtom } from 'jotai';
import { useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SuggestionRail } from '#core/ui/cards/suggestion-rail.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { periodUnitLabel } from '../logic/schedule.ts';
import { dismissedPatternsProvider, recurringCandidatesProvider } from '../store/rules.ts';
import { openRecurringForm } from './open-rule-form.tsx';
import { prefillOf } from './pattern-prefill.ts';
import { usePatternLook } from './use-pattern-look.ts';

/**
 * Turns each recurring candidate into a card of the suggestion rail and leads a press on a card
 * back to the pattern behind it. The rail's callbacks are read for an id alone, so every item
 * carries its own pattern and patternOf looks it up again. Creating opens the recurring form,
 * prefilled from that pattern and the known categories. Dismissing stores the pattern's key, not
 * the id of the card.
 */
export function PatternsRail() {
  const t = useTexts();
  const lookOf = usePatternLook(useMoney());
  const patterns = useAtomValue(recurringCandidatesProvider);
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const dismiss = useSetAtom(dismissedPatternsProvider);
  const items = patterns.map((pattern, index) => {
    const { amount, ...look } = lookOf(pattern);
    const { count, period: interval } = pattern;
    // A pattern has a period but no interval count, so 1 stands in for it and the label names the
    // bare period.
    const every = periodUnitLabel(t, { interval, intervalCount: 1 });
    return {
      // Patterns that differ only in their title share a key.
      id: `${index}|${pattern.key}`,
      pattern,
      ...look,
      detail: t(`${count} بار · ${every}`, `${count}× · ${every}`, `${count} مرة · ${every}`),
      value: amount,
      actionLabel: t('بساز', 'Create', 'إنشاء'),
    };
  });
  // The assertion holds because ids come from the items of this same render; an id from elsewhere
  // would throw here.
  const patternOf = (id: string) => items.find((item) => item.id === id)!.pattern;
  return (
    <SuggestionRail
      items={items}
      onAction={({ id }) => void openRecurringForm({ prefill: prefillOf(patternOf(id), categoriesById) })}
      onDismiss={({ id }) => dismiss(patternOf(id).key)}
      subtitle={t(
        'الگوهایی که در تراکنش‌هایت تکرار شده‌اند',
        'Patterns that repeat in your transactions',
        'أنماط تتكرر في معاملاتك',
      )}
      title={t('پیشنهاد بر اساس تراکنش‌های تو', 'Based on your transactions', 'بناءً على معاملاتك')}
    />
  );
}
