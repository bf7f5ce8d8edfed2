// "Analyse this for me" on the page of a record: what its page does not say by itself.
import { chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { weekDuesOfAccounts } from '#core/model/installments/account-shortfalls.ts';
import type { TextTriple } from '#core/model/language.ts';
import { rialsOf } from '#core/model/money.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { thisMonth } from '../words/times.ts';
import { accountTools } from './accounts.ts';
import { dayOfDue, inRialsOf } from './due-query.ts';
import { outlookTools } from './outlook.ts';

/**
 * Builds the answer for the cheque or the account whose page is open, by the handler that
 * pageTools holds under its kind. Both handlers read the books afresh through booksFor and compare
 * sums in rials. A cheque gets its end, its arrival or its cover; an account gets its balance with
 * this month's flow and the coming dues added behind it.
 */
const settledAs: Readonly<Record<string, TextTriple>> = {
  vosul_shode: ['این چک وصول شده است.', 'This cheque has been cashed.', 'صُرف هذا الشيك.'],
  bargashti: ['این چک برگشت خورده است.', 'This cheque bounced.', 'رُدّ هذا الشيك.'],
  batel: ['این چک باطل شده است.', 'This cheque was cancelled.', 'أُلغي هذا الشيك.'],
};

/** When it is due, and whether its account holds enough for it. */
function ofCheque(question: Question): Answer | undefined {
  const { basis, ofPage } = question;
  const { t, money, now } = basis;
  const books = booksFor(basis, now);
  const cheque = books.cheques.find(({ id }) => id === ofPage?.id);
  if (!cheque) return;
  const links = [{ title: t('چک‌ها', 'Cheques', 'الشيكات'), route: '/app/chek' }];
  const end = settledAs[cheque.vaziat];
  // Both conditions must hold: a settled cheque whose status has no sentence here goes on to the
  // wording for a due one.
  if (isChequeSettled(cheque) && end) return { text: t(...end), links };
  const [name, day] = [chequeName(cheque), dayOfDue(basis, cheque.tarikhSarRasid)];
  const rials = chequeInRials(cheque, inRialsOf(basis));
  const sum = money.ofRials(rials);
  if (isChequeReceived(cheque)) {
    return {
      text: t(
        `${sum} از «${name}» به تو می‌رسد: ${day}. همان روز چک را به بانک ببر.`,
        `${sum} from “${name}” comes to you: ${day}. Take the cheque to the bank that day.`,
        `${sum} من «${name}» تصلك: ${day}. قدّم الشيك إلى البنك في ذلك اليوم.`,
      ),
      links,
    };
  }
  const account = books.accounts.find(({ id }) => id === cheque.hesabBankiId);
  // An account without a balance counts as empty, while held stays undefined only where the
  // cheque's account is not found. The two must stay apart, since an unknown account may not be
  // reported as short.
  const held = account && (books.balances.get(account.id) ?? 0);
  const due = t(
    `${sum} به «${name}» باید بدهی: ${day}.`,
    `You owe “${name}” ${sum}: ${day}.`,
    `عليك دفع ${sum} إلى «${name}»: ${day}.`,
  );
  // A cheque of 5,000,000 rials on an account with 3,000,000 is 2,000,000 short; with exactly
  // 5,000,000 missing is 0 and the account has enough. Without an account cover is undefined and
  // drops out of the joined text.
  const missing = held === undefined ? 0 : rials - held;
  const cover =
    account &&
    (missing > 0
      ? t(
          `«${account.name}» الان ${money.ofRials(missing)} کم دارد؛ تا آن روز پرش کن.`,
          `“${account.name}” is ${money.ofRials(missing)} short of it now; fill it by then.`,
          `ينقص «${account.name}» الآن ${money.ofRials(missing)}؛ أكمله حتى ذلك اليوم.`,
        )
      : t(
          `«${account.name}» الان پول کافی برایش دارد.`,
          `“${account.name}” holds enough for it now.`,
          `في «${account.name}» الآن ما يكفي له.`,
        ));
  return { text: [due, cover].filter(Boolean).join(' '), links };
}

/** What came and went this month, and what is about to be taken from it. */
function ofAccount(question: Question): Answer | undefined {
  const { basis, ofPage } = question;
  const { t, money, now, language, rates } = basis;
  const balance = accountTools.list_accounts.answer(question);
  // Without a record or a balance there is nothing to add to, so whatever the balance tool gave is
  // joined with the cash flow forecast.
  if (!ofPage || !balance) return [balance, outlookTools.analyze_cashflow_forecast.answer(question)].reduce(inOne);
  const month = thisMonth(now, language);
  const own = transactionsBetween(basis.db, basis.owner, month.from, month.to).filter(
    ({ hesabBankiId }) => hesabBankiId === ofPage.id,
  );
  // A transaction that rialsOf has no value for adds 0, so the sum never becomes NaN. Types other
  // than daramad and hazine are in neither of the two sums.
  const sumOf = (type: string) =>
    own
      .filter(({ transactionType }) => transactionType === type)
      .reduce((sum, transaction) => sum + (rialsOf(transaction, rates) ?? 0), 0);
  const [came, went] = [sumOf('daramad'), sumOf('hazine')];
  // An account with no dues in the map gets an empty list, so due is 0 and its sentence is left
  // out, as with came and went.
  const dues = weekDuesOfAccounts(booksFor(basis, now), inRialsOf(basis), now).get(ofPage.id) ?? [];
  const due = dues.reduce((sum, { rials }) => sum + rials, 0);
  return {
    ...balance,
    text: [
      balance.text,
      came > 0 &&
        t(
          `این ماه ${money.ofRials(came)} درآمد به آن رسید.`,
          `This month ${money.ofRials(came)} of income came in.`,
          `هذا الشهر وصله دخل ${money.ofRials(came)}.`,
        ),
      went > 0 &&
        t(
          `این ماه ${money.ofRials(went)} از آن خرج شد.`,
          `This month ${money.ofRials(went)} was spent from it.`,
          `هذا الشهر صُرف منه ${money.ofRials(went)}.`,
        ),
      due > 0 &&
        t(
          `تا یک هفته‌ی دیگر ${money.ofRials(due)} قسط و چک از آن برداشت می‌شود.`,
          `Within a week ${money.ofRials(due)} for installments and cheques is taken from it.`,
          `خلال أسبوع يُسحب منه ${money.ofRials(due)} للأقساط والشيكات.`,
        ),
    ]
      .filter(Boolean)
      .join(' '),
  };
}

/**
 * Where both exist, only the text of the second is kept; links and other fields come from the
 * first. With one missing, the other passes unchanged.
 */
const inOne = (one: Answer | undefined, other: Answer | undefined): Answer | undefined =>
  one && other ? { ...one, text: `${one.text}\n\n${other.text}` } : (one ?? other);

export const pageTools = { chek: ofCheque, hesab_banki: ofAccount };
