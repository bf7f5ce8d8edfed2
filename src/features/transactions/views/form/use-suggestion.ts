// Asks for a category while a person fills in the form, once their fingers rest.
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { parseIntOrZero } from '#core/model/json.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import type { TransactionForm } from '../../logic/form.ts';
import { weekdayOf } from '../../logic/suggest/history.ts';
import {
  type CategorySuggestion,
  noSuggestion,
  type SuggestionQuery,
  suggestCategory,
} from '../../logic/suggest/suggest-category.ts';
import { suggestEngineProvider } from '../../store/suggest-engine.ts';

const restMs = 250;

export const queryOf = (form: TransactionForm): SuggestionQuery => ({
  kind: form.type,
  title: form.title,
  tags: form.tags,
  amount: parseIntOrZero(form.amountText),
  accountId: form.accountId,
  weekday: weekdayOf(form.date),
});

export function useSuggestion(form: TransactionForm, isNew: boolean, onSuggested: (found: CategorySuggestion) => void) {
  const engine = useAtomValue(suggestEngineProvider);
  const [suggestion, setSuggestion] = useState(noSuggestion);
  const shown = useRef<CategorySuggestion>(undefined);
  const isEmpty = !form.title.trim() && suggestion === noSuggestion;

  const ask = useEffectEvent(() => {
    const found = suggestCategory(engine, queryOf(form));
    setSuggestion(found);
    onSuggested(found);
    if (shown.current || !isNew || !['high', 'medium'].includes(found.confidence)) return;
    shown.current = found;
    trackEvent('category_suggest_shown', eventProps(found));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new title, type or past is the reason to ask again
  useEffect(() => {
    if (isEmpty || form.type === 'enteghal') return;
    const timer = setTimeout(() => ask(), restMs);
    return () => clearTimeout(timer);
  }, [form.title, form.type, engine, isEmpty]);

  return {
    suggestion,
    /** Tells whether the shown suggestion was right. */
    reportChoice(categoryId: string | null) {
      if (!shown.current) return;
      const wasRight = shown.current.rankedCategoryIds.slice(0, 3).includes(categoryId ?? '');
      trackEvent(wasRight ? 'category_suggest_accepted' : 'category_suggest_changed', eventProps(shown.current));
    },
  };
}

const eventProps = ({ confidence, source }: CategorySuggestion) => ({ confidence, source, surface: 'form' });
