// What everything is worth together, with and without what is owed.
import { wealthOf } from '#core/model/advice/figures.ts';
import { worthOf } from '#core/model/property-worth.ts';
import { Property } from '#core/model/records/property.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';
import { heldTwice } from './held-twice.ts';

/**
 * In rials. A property whose currency has no rate adds nothing, so the sum can be lower than the
 * true worth but does not fail.
 */
const landOf = ({ recordsOf, rates }: Basis): number =>
  recordsOf('property', Property).reduce((sum, one) => sum + (rates.inRials(worthOf(one), one.currencyId) ?? 0), 0);

/** "کل دارایی‌مون": accounts, gold, the car and what else is owned, homes and land too. */
function everything(question: Question): Answer | undefined {
  // The figures are those of this moment, so when isNow() says no there is no answer.
  if (!question.isNow('month', 'year')) return;
  const { basis } = question;
  const { t, money, now } = basis;
  const books = booksFor(basis, now);
  const land = landOf(basis);
  // Debts are left out on purpose of this sum: it tells what is owned, and netWorth() tells what
  // remains after debts.
  const { cash } = wealthOf(books);
  const twice = heldTwice(basis, cash + books.assets + land);
  const parts = [
    { title: t('حساب‌ها', 'Accounts', 'الحسابات'), rials: cash },
    { title: t('دارایی‌ها', 'Assets', 'الأصول'), rials: books.assets - twice.rials },
    { title: t('املاک', 'Property', 'العقارات'), rials: land },
  ].filter(({ rials }) => rials !== 0);
  // Added up from the listed parts, 850 in that example, so the total and the lines agree.
  const total = money.ofRials(parts.reduce((sum, { rials }) => sum + rials, 0));
  return {
    text: [
      t(`روی هم ${total} دارایی داری.`, `Altogether you own ${total}.`, `تملك إجمالًا ${total}.`),
      listed(parts.map(({ title, rials }) => `${title}: ${money.ofRials(rials)}`)),
      twice.text,
    ]
      .filter(Boolean)
      .join('\n\n'),
    links: [{ title: t('دارایی‌ها', 'Assets', 'الأصول'), route: '/app/daraei' }],
    followups: [t('خالص دارایی من چقدره؟', 'What is my net worth?', 'كم صافي ثروتي؟')],
  };
}

/** Without homes and land, and with what stands twice counted once. */
export function netOf(basis: Basis) {
  // The one place where net worth is worked out, in rials. With cash 100, assets 300, debts 120
  // and 50 held twice, `rials` is 230. `assets` is returned uncut, so whoever lists it must
  // subtract `twice` first.
  const { cash, assets, debts } = wealthOf(booksFor(basis, basis.now));
  const twice = heldTwice(basis, cash + assets - debts);
  return { cash, assets, debts, twice, rials: cash + assets - debts - twice.rials };
}

function netWorth(question: Question): Answer | undefined {
  // Called without the 'month' and 'year' that everything() passes; a no leaves the question
  // without an answer here.
  if (!question.isNow()) return;
  const { basis } = question;
  const { t, money } = basis;
  const { cash, assets, debts, twice, rials } = netOf(basis);
  const total = money.ofRials(rials);
  const land = landOf(basis);
  // The same net worth plus land. `twice` is the one worked out without land, so the two totals
  // differ by exactly the land.
  const withLand = money.ofRials(cash + assets + land - debts - twice.rials);
  // The double holding comes off the assets here as well: 100 and 250 less 120 give the 230 of the
  // first sentence.
  const [inAccounts, owned, owed] = [cash, assets - twice.rials, debts].map((rials) => money.ofRials(rials));
  return {
    text: [
      t(`خالص دارایی‌ات ${total} است.`, `Your net worth is ${total}.`, `صافي ثروتك ${total}.`),
      listed([
        t(`حساب‌ها: ${inAccounts}`, `Accounts: ${inAccounts}`, `الحسابات: ${inAccounts}`),
        t(`دارایی و طلب: ${owned}`, `Assets and what others owe you: ${owned}`, `الأصول وما لك على الآخرين: ${owned}`),
        t(`بدهی: ${owed}`, `Debts: ${owed}`, `الديون: ${owed}`),
      ]),
      land > 0 &&
        t(
          `املاک در این جمع نیست؛ با آن ${withLand} می‌شود.`,
          `Property is not in this sum; with it the total is ${withLand}.`,
          `العقارات ليست في هذا المجموع؛ معها يصبح ${withLand}.`,
        ),
      twice.text,
    ]
      .filter(Boolean)
      .join('\n\n'),
    links: [{ title: t('دارایی‌ها', 'Assets', 'الأصول'), route: '/app/daraei' }],
  };
}

/**
 * Both tools carry get_net_worth in their second list.
 */
export const wealthTools = {
  get_everything: tool(['دارایی‌ها', 'assets', 'الأصول'], ['get_net_worth'], everything),
  get_net_worth: tool(['خالص دارایی', 'net worth', 'صافي الثروة'], ['get_net_worth'], netWorth),
};
