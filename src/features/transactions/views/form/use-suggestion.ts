// Asks for a category while a person fills in the form, once their fingers rest.
import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { suggestSourceCodes } from '#core/model/enums.ts';
import { weekdayOf } from '#core/model/filing/history.ts';
import {
  type CategorySuggestion,
  candidatesOf,
  noSuggestion,
  type SuggestionQuery,
} from '#core/model/filing/suggest-category.ts';
import { suggestForTitle } from '#core/model/filing/suggest-for-title.ts';
import { type CurrencyRates, readAmount } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import type { TransactionForm } from '../../logic/form.ts';
import { suggestEngineProvider } from '../../store/suggest-engine.ts';

/**
 * How long title, type and fingers must rest before a category is asked for.
 */
const restMs = 250;

/** @param currencyId the currency of the entered amount */
export const queryOf = (form: TransactionForm, currencyId: string, rates: CurrencyRates): SuggestionQuery => ({
  kind: form.type,
  title: form.title,
  tags: form.tags,
  amount: roundAway(rates.inRials(readAmount(form.amountText), currencyId) ?? 0),
  accountId: form.accountId,
  weekday: weekdayOf(form.date),
});

export interface SuggestionOptions {
  form: TransactionForm;
  currencyId: string;
  /**
   * Limits only the event for a shown suggestion; an existing transaction gets suggestions too.
   */
  isNew: boolean;
  onSuggested: (found: CategorySuggestion) => void;
}

export function useSuggestion({ form, currencyId, isNew, onSuggested }: SuggestionOptions) {
  const engine = useAtomValue(suggestEngineProvider);
  const rates = useAtomValue(currencyRatesProvider);
  const [suggestion, setSuggestion] = useState(noSuggestion);
  // The first suggestion that was reported as shown. A ref, because nothing on screen depends on
  // it.
  const shown = useRef<CategorySuggestion>(undefined);
  // Compared by identity with the initial state. Once something was suggested, clearing the title
  // still asks again, so the old suggestion does not stay.
  const isEmpty = !form.title.trim() && suggestion === noSuggestion;

  // An effect event sees the latest render. Amount, tags, account and date are therefore current
  // when asking, though changing them does not start a new question.
  const ask = useEffectEvent(() => {
    const found = suggestForTitle(engine, queryOf(form, currencyId, rates));
    setSuggestion(found);
    onSuggested(found);
    // Reported at most once per form, and only for a new transaction with high or medium
    // confidence. The suggestion itself has been passed on by then in any case.
    if (shown.current || !isNew || !['high', 'medium'].includes(found.confidence)) return;
    shown.current = found;
    trackEvent('category_suggest_shown', eventProps(found));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new title, type or past is the reason to ask again
  useEffect(() => {
    if (isEmpty || form.type === 'enteghal') return;
    const asked = new AbortController();
    let timer: ReturnType<typeof setTimeout>;
    // Each call starts the wait anew: with a title typed at 0 ms and a press at 200 ms, the
    // question comes at 450 ms.
    const wait = () => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        // Removes the pointer listener before asking; otherwise each later press would ask again
        // about the same title.
        asked.abort();
        ask();
      }, restMs);
    };
    wait();
    // What is suggested moves the fields: not away from under a finger that is pressing one.
    addEventListener('pointerdown', wait, { capture: true, signal: asked.signal });
    // Runs before the next question and on unmount, so no outdated timer or listener is left.
    return () => {
      clearTimeout(timer);
      asked.abort();
    };
  }, [form.title, form.type, engine, isEmpty]);

  return {
    suggestion,
    /** Tells whether the shown suggestion was right. */
    reportChoice(categoryId: string | null, proposedId: string | null) {
      // Without a reported showing there is nothing to judge, so accepted and changed events pair
      // up with a shown one.
      if (!shown.current) return;
      // Any of the candidates counts as right, not just the one proposed; no category at all
      // counts as wrong.
      const wasRight = categoryId !== null && [proposedId, ...candidatesOf(shown.current)].includes(categoryId);
      trackEvent(wasRight ? 'category_suggest_accepted' : 'category_suggest_changed', eventProps(shown.current));
    },
  };
}

const eventProps = ({ confidence, source }: CategorySuggestion) => ({
  confidence,
  source: suggestSourceCodes[source],
  surface: 'form',
});
