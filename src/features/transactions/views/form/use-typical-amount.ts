// What this title usually costs, once an amount was typed that is worth a question.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { readAmount } from '#core/model/money.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import type { TransactionForm } from '../../logic/form.ts';
import { typicalAmountOf } from '../../logic/sanity.ts';
import { suggestEngineProvider } from '../../store/suggest-engine.ts';

/** Who types an amount has not left out a zero until they pause. */
const pauseMs = 900;

/** In the currency of the entered amount. */
export function useTypicalAmount({ type, title, amountText }: TransactionForm, currencyId: string, opened: string) {
  const engine = useAtomValue(suggestEngineProvider);
  const unit = useAtomValue(currencyRatesProvider).inRials(1, currencyId);
  const [settled, setSettled] = useState(opened);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(amountText), pauseMs);
    return () => clearTimeout(timer);
  }, [amountText]);
  // What a person recorded before, or the bank said, is no slip.
  const isTyped = amountText !== opened;
  const rials = isTyped && type !== 'enteghal' ? typicalAmountOf(engine, title, type) : undefined;
  const typical = rials && unit ? rials / unit : undefined;
  const isBelow = typical !== undefined && readAmount(amountText) < typical;
  return {
    /** A zero too few is asked about below the field, */
    forField: isBelow && settled === amountText ? typical : undefined,
    /** one too many above the buttons. */
    isAskedAbove: isTyped && !isBelow,
  };
}
