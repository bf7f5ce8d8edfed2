// "نقدی چی، ۲۸ تومن" after whether something can be bought by instalments: its price, paid at once.
import { inPlainWords } from '../plain/index.ts';
import { isAnswered } from '../talk.ts';
import type { Road } from './roads.ts';
import { typed } from './told.ts';

const atOnce = /(?<!\p{L})(?:نقد|نقدی|نقدا|یکجا|یک جا|یه جا|یهو)(?!\p{L})/u;
const inParts = /قسط|ماهی|ماهانه|وام/u;

export const paidAtOnce: Road = (talk, reading, { turn }) => {
  const [price, ...others] = reading.amounts;
  // All three must hold: the last intent was "afford", its question spoke of instalments, and this
  // sentence says at once. Cash alone would not show what is being compared.
  const isAsked = turn.intent === 'afford' && inParts.test(turn.question) && atOnce.test(reading.text);
  if (!isAsked || !price || others.length > 0) return;
  const amount = typed(reading, price);
  // The price is put into a full question, asked without the earlier turns, so the instalments do
  // not carry over.
  const plain = inPlainWords({ form: 'plan.afford', marks: { amount }, text: amount });
  const outcome = plain ? talk.askedAt([], plain) : undefined;
  return outcome && isAnswered(outcome) ? { ...outcome, said: [plain!] } : undefined;
};
