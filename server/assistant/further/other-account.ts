// "نه از حقوق امیر", "بریز تو پس‌انداز": another account for the transfer that was just proposed.
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { asTold } from '../as-told.ts';
import type { Reading } from '../reading.ts';
import type { Outcome, Talk } from '../talk.ts';
import { isAskedIn } from '../words/asking.ts';
import { openForm } from './open-form.ts';

/**
 * Letters are tested with \p{L} at both ends because \b in JavaScript knows only ASCII word
 * characters and would find no edges in Persian.
 */
const around =
  /(?<!\p{L})(?:نه|ببخشید|اشتباه|شد|از|به|تو|توی|رو|روی|حساب|کارت|بود|باشه|بذار|بزن|بزنش|بریز|بریزش|بردار|بردارش|کن)(?!\p{L})/gu;
const target = /(?<!\p{L})(?:به|تو|توی)\s/u;
/** "پس‌انداز" is typed as "پس انداز", too. */
const spaced = (text: string) => text.replace(/\u200c/g, ' ').trim();

export function otherAccount(talk: Talk, { text, amounts, times }: Reading): Outcome | undefined {
  if (isAskedIn(text) || amounts.length + times.length > 0) return;
  const { basis, hearing } = talk.listener;
  const said = spaced(text);
  // With the name and the words above removed, no letter may be left: "نه از حقوق امیر" without
  // "حقوق امیر" leaves "نه از", which goes too. The empty name is refused because every text
  // includes it.
  const isOnly = (name: string) =>
    name !== '' && said.includes(name) && !/\p{L}/u.test(said.replace(name, '').replace(around, ''));
  const accounts = basis.recordsOf('hesab-banki', HesabBanki);
  const account = accounts.find(({ name }) => isOnly(spaced(name)));
  const form = account && openForm(talk);
  const { type, payload } = form?.answer.action ?? {};
  if (!account || !form || type !== 'create_transfer' || !payload) return;
  const nameOf = (id: unknown) => accounts.find((one) => one.id === id)?.name ?? '';
  // A word for "to" or "into" makes the named account the receiver; otherwise it is the source.
  // The other side is kept from the open form.
  const [from, to] = target.test(said)
    ? [nameOf(payload.accountId), account.name]
    : [account.name, nameOf(payload.toAccountId)];
  // The transfer is told anew as a sentence in toman, so the stored amount is divided first:
  // 5,000,000 at 10 rials each becomes 500,000.
  const sum = Math.round(Number(payload.amount) / hearing.homeRials);
  const outcome = asTold(talk.db, talk.listener, `${sum} تومان انتقال از «${from}» به «${to}»`);
  return outcome?.answer?.action && { ...outcome, said: [], replaces: form.turn.id };
}
