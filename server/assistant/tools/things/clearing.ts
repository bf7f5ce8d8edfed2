// Money of a cheque that moved though nobody has marked the cheque as cashed: the transaction about which its page asks, too.
import { linksOf } from '#core/model/advice/meaning.ts';
import type { AnswerLink } from '#core/model/assistant-cards.ts';
import { awaitedCashing, chequeName, isChequeReceived } from '#core/model/cheques.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { matchingTransactions } from '#core/model/payment-matches.ts';
import { Chek } from '#core/model/records/chek.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Answer } from '../../tool.ts';

/**
 * Where it is marked as cashed.
 * @param accountId from where the money went, or where it came to
 */
export const cashingLink = ({ t }: Basis, { id }: Chek, accountId?: string): AnswerLink => ({
  title: t('ثبت وصول چک', 'Record it as cleared', 'سجّل تحصيله'),
  route: `/app/chek/${encodeURIComponent(id)}?pay=1${accountId ? `&account=${encodeURIComponent(accountId)}` : ''}`,
});

/** What came in or went out for it. */
export function movedFor(basis: Basis, cheque: Chek): Transaction | undefined {
  const { now, categories } = basis;
  const awaited = awaitedCashing(cheque);
  if (!awaited) return;
  const books = booksFor(basis, now);
  const links = linksOf(books);
  return matchingTransactions(
    awaited,
    books.transactions.filter(({ id }) => !links.has(id)),
    now,
    categories,
  )[0];
}

/**
 * That it moved, and that the cheque is still open in the books.
 * @param isTold the person has just said that it cleared
 */
export function clearingOf(basis: Basis, cheque: Chek, isTold = false): string | undefined {
  const { t, money, now, language, recordsOf } = basis;
  const found = movedFor(basis, cheque);
  if (!found?.tarikh) return;
  const [sum, day] = [money.own(found.mablagh, found.currencyId), formatJalaliDateShort(found.tarikh, now, language)];
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === found.hesabBankiId)?.name ?? '';
  const note = found.description ? ` («${found.description}»)` : '';
  const name = chequeName(cheque);
  const moved = isChequeReceived(cheque)
    ? t(
        `${day} ${sum}${note} به «${account}» آمده است`,
        `${sum}${note} came into “${account}” on ${day}`,
        `وصل ${sum}${note} إلى «${account}» في ${day}`,
      )
    : t(
        `${day} ${sum}${note} از «${account}» رفته است`,
        `${sum}${note} left “${account}” on ${day}`,
        `خرج ${sum}${note} من «${account}» في ${day}`,
      );
  if (isTold)
    return t(
      `${moved}. فرم وصول چک «${name}» را با همان حساب پر کرده‌ام؛ باز کن و ثبتش کن.`,
      `${moved}. I filled in the form for the “${name}” cheque with that account: open it and save.`,
      `${moved}. ملأت نموذج تحصيل شيك «${name}» بالحساب نفسه: افتحه واحفظه.`,
    );
  return t(
    `${moved}، پس انگار چک «${name}» وصول شده. خودِ چک هنوز باز ثبت است؛ اگر همان پول است، وصولش را ثبت کن.`,
    `${moved}, so the “${name}” cheque seems to have cleared. It is still recorded as open: if that was it, record it as cleared.`,
    `${moved}، فيبدو أن شيك «${name}» حُصّل. ما زال مسجلًا مفتوحًا: إن كان هو، فسجّل تحصيله.`,
  );
}

/** "واریز چک ۸ میلیون مال کی بود؟": the open cheque whose money that was. */
export function chequeFor(basis: Basis, id: string): Pick<Answer, 'text' | 'links'> | undefined {
  const cheque = basis.recordsOf('chek', Chek).find((one) => movedFor(basis, one)?.id === id);
  const text = cheque && clearingOf(basis, cheque);
  return text ? { text, links: [cashingLink(basis, cheque)] } : undefined;
}
