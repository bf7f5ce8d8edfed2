// Plain words whose names stand in guillemets.
import type { Database } from '#server/store/database.ts';
import { asTold } from './as-told.ts';
import type { Outcome } from './talk.ts';
import { orderedByName } from './tools/deeds/by-name.ts';
import { chargeCalled, lineOfDue } from './tools/due-query.ts';
import { filedWhere } from './tools/filed-where.ts';
import { answerByName } from './tools/ledger/by-name.ts';
import { chequeByName } from './tools/ledger/cheques-by-name.ts';
import { layers } from './turns.ts';
import { type Listener, readFor, understandAs } from './understand.ts';

/** In the plain words of the assistant names stand in guillemets: nothing else can be meant by them. */
export function byName(db: Database, listener: Listener, question: string): Outcome | undefined {
  // What asTold makes of the question goes back as it is, without the fields of matched below, and
  // none of the patterns is tried after it.
  const written = asTold(db, listener, question);
  if (written) return written;
  const { basis } = listener;
  const matched = { layer: layers.intent, reason: 'matched' } as const;
  const told = answerByName(basis, question) ?? chequeByName(basis, question);
  if (told) return { ...matched, answer: told, sources: ['list_upcoming_dues'], intent: 'ledger' };
  const [, thing, when = ''] = /^دسته‌ی «([^»]+)» ?(.*)چیست؟$/u.exec(question) ?? [];
  // Where no time is read from when, the period is undefined; of several times the first counts.
  const filed = thing && filedWhere(basis, thing, readFor(listener, when).times[0]?.period);
  if (filed) return { ...matched, answer: filed, sources: ['find_transactions'], intent: 'find' };
  const charge = chargeCalled(basis, /^شارژ «([^»]+)» کی و چقدر است؟$/u.exec(question)?.[1]);
  if (charge)
    return {
      ...matched,
      answer: { text: `${lineOfDue(basis, charge)}.` },
      sources: ['list_upcoming_dues'],
      intent: 'dues',
    };
  const intent = orderedByName(question);
  const tried = intent && understandAs(db, listener, [question], intent);
  // An intent alone is not enough: where understandAs comes back without an answer, the caller
  // gets undefined too.
  if (!intent || !tried?.answer) return;
  return { ...matched, answer: tried.answer, choose: tried.choose, sources: ['find_transactions'], intent };
}
