import { type Way, waysIn } from './ways.ts';

// In guillemets stands a name, whatever else its words may mean (tools/ledger/by-name.ts).

const [whoOwes, whomWeOwe] = ['چه کسانی به ما بدهکارند، چقدر و تا کی؟', 'به چه کسانی بدهکاریم، چقدر و تا کی؟'];

const bothSides = 'طلب‌هایمان بیشتر است یا بدهی‌هایمان؟';

const ofPeople =
  /(?<!\p{L})(?:کی|کیا|کیو|کس[یا]\S*|هیشکی|هیچکس|نفر|مردم|آدم\S*|خلق|فامیل|دوست\S*|دیگران|اشخاص|شخصی\S*|بستانکار\S*|طلبکار\S*|who|whom|people|anyone|anybody|individuals?|لمن|لمين|لمنو|منو|لاحد|لأحد|الناس|للناس|ناس|الشخصية)(?!\p{L})/iu;
const isOwing = /بده[یک]|قرض|دین|ديون|مديون|\bdebts?\b|\bowe\b/iu;

/** "کل بدهی‌هامون چقدره" asks for the loans, too; "به کیا بدهکاریم" does not. */
const allDebts: Way = ({ text, marks: { who2, what2, when } }) => {
  if (when) return `${when} چقدر بدهی داشتیم؟`;
  if (/بدهکار.*طلبکار|طلبکار.*بدهکار/u.test(text)) return bothSides;
  if (who2) return `غیر از «${who2}» ${whomWeOwe}`;
  return what2 || ofPeople.test(text) || !isOwing.test(text)
    ? whomWeOwe
    : `روی هم چقدر بدهی ${/چک/.test(text) ? 'و چک ' : ''}داریم؟`;
};

const atOnce = /ی[هک]?\s?جا(?!\p{L})|یهو|تسویه|صاف\sکن|at once|pay\s.*\boff|مرة وحدة|دفعة واحدة/iu;
const wholly: Way = ({ text, marks: { what } }) =>
  what && atOnce.test(text) ? `«${what}» یکجا چقدر می‌شود؟` : undefined;

/** "چقدر مالیات باید بدم" asks for no debts. */
const anybody: Way = ({ text, marks: { who, what } }) =>
  !who && !what && (isOwing.test(text) || ofPeople.test(text)) ? whomWeOwe : undefined;

const loans = ['وام', '{what}', 'قرض {who}', '{what} {who}', '{what} {account}', '{what} و {what2}'];
const people = ['{who}', '{what}'];

/** "بعد از تموم شدن وام ماهی چقدر آزاد میشه؟" */
const freed: Way = ({ text, marks: { what } }) =>
  what && /آزاد|دست\S* باز/u.test(text) ? `${what} تموم بشه ماهی چقدر آزاد میشه؟` : undefined;

/** "میشه از پس‌انداز وام رو تموم کنیم؟" */
const fromSavings: Way = ({ text, marks: { what } }) =>
  what && /(?<!\p{L})(?:از|با) پس.?انداز/u.test(text) ? `با پس‌انداز می‌شود ${what} را یکجا تسویه کرد؟` : undefined;

const month = /(?:این|همین) (?:ماه|برج)|(?:ماه|برج) (?:بعد|دیگه|آینده)/u;
/** "برج بعد چند تا قسط داریم": those of that month, and not all that are left. */
const inMonth: Way = ({ text, marks: { what } }) => {
  const [when] = month.exec(text) ?? [];
  return when && !what ? `قسط‌های ${when}` : undefined;
};

/** "از «…» چند قسط مانده؟" with each of the names. */
const named = (form: string, names: readonly string[], way: string, ...more: readonly Way[]) =>
  [form, [...more, ...names.map((name) => way.replace('…', name))]] as const;

/** Debts in both directions, and loans. */
export const debts: ReadonlyMap<string, readonly Way[]> = new Map<string, readonly Way[]>([
  named('owed.one', people, '«…» چقدر به ما بدهکار است؟', whoOwes),
  named('owed.when', people, '«…» کی باید پول ما را پس بدهد؟', whoOwes),
  named('owed.paid', people, '{when?} «…» پول ما را داد؟', whoOwes),
  named('owed.back', people, '{when?} «…» چقدر از پول ما را پس داده؟'),
  named('owing.one', people, 'به «…» چقدر بدهکاریم؟', anybody),
  named('owing.when', people, 'به «…» کی باید پولش را بدهیم؟', whomWeOwe),
  named('owing.paid', people, '{when?} به «…» پولش را دادیم؟', whomWeOwe),
  named('person.account', people, 'با «…» چه حسابی داریم؟', bothSides),
  named('loan.left', loans, 'از «…» چقدر از قسط‌ها مانده؟', freed, wholly),
  named('loan.left_count', loans, 'از «…» چند قسط مانده؟', inMonth),
  named('loan.paid_count', loans, 'از «…» چند قسط داده‌ایم؟'),
  named('loan.size', loans, '«…» هر قسط چقدر است؟', '{due} چقدر قسط داریم؟'),
  named('loan.next', loans.slice(1), '«…» قسط بعدی کی است؟', 'قسط بعدی کی است؟'),
  named('loan.end', loans.slice(1), '«…» آخرین قسط کی است؟', freed, fromSavings, 'چه وام‌هایی داریم، چقدر و تا کی؟'),
  named('loan.paid', loans.slice(1), '{when?} «…» قسط را دادیم؟', '{when:این ماه} چقدر قسط داریم؟'),
  ['owing.all', [allDebts]],
  ...waysIn(`
  owed.all | ${whoOwes} | غیر از «{who2}» ${whoOwes}
  loans.month | ماهی چقدر قسط می‌دهیم؟ | {when} چقدر قسط داریم؟ | «{what} و {what2}» هر قسط چقدر است؟
  loans.all | چه وام‌هایی داریم، چقدر و تا کی؟
`),
]);
