import { cameIn } from './spending.ts';
import { joined, type Marks, type Meant, type Way } from './ways.ts';

const leading = /^(?:(?:حساب|کارت|بانک|دفترچه|حقوق)\s+)+/u;
const own = /^(?:(?:حساب|کارت|حقوق)\s?م+|من|خودم|کارت|حقوق)$/u;
const cash = /^(?:کیف|جیب|پول)?\s?(?:پول)?(?:م|مون|مان)?\s?(?:نقدی?|اسکناس)?$/u;
const isPlace = /حساب|کارت|بانک|کیف|نقد|پس.?انداز|سپرده|حقوق/u;

/** "کارت بانک ملی" is "ملی"; undefined where any account may be meant. */
function accountIn({ account, what = '', who }: Marks): string | undefined {
  const said = (account ?? (who ? `حساب ${who}` : isPlace.test(what) ? what : ''))?.trim();
  if (!said || /^حساب(?:م|مون|مان|\u200c?ها)?$/u.test(said)) return;
  const name = said.replace(leading, '');
  if (own.test(name)) return 'کارت خودم';
  return `حساب ${cash.test(name) ? 'نقدی' : name}`;
}

/** "خرج خونه کم داره چقدر بریزم توش" */
const lacks = /(?<!\p{L})کم (?:دار|آورد|اورد|می[\s\u200c]?[آا]ر).*(?:چق|چند)\S* (?:باید )?(?:بریز|بذار|بزن)/u;

function balance({ marks, text }: Meant): string {
  const account = accountIn(marks) ?? 'همه حساب‌ها';
  if (lacks.test(text)) return `${account} تا آخر ماه کم میاره؟`;
  const { when, when2 } = marks;
  if (when2) return `موجودی ${account} نسبت به ${when2}`;
  return when ? `${when} موجودی ${account} چقدر بود؟` : `موجودی ${account} چقدر است؟`;
}

function total(meant: Meant): string {
  const { what2, account } = meant.marks;
  // "بدون پس‌انداز" after "بدون دلار"
  const isOut = account && /^(?:و )?(?:بدون|بی|منهای|جز|غیر) /u.test(meant.text);
  const without = joined(what2, isOut && what2 && 'و', isOut && account);
  return without
    ? `بدون ${without} چقدر پول داریم؟`
    : balance({ ...meant, marks: { ...meant.marks, account: 'حساب‌ها' } });
}

/** "از کدوم کارت بدم": with an amount it has to hold so much; two that are named are better asked about as they were. */
function fullest({ marks: { account, amount }, text }: Meant): string | undefined {
  if (account) return;
  if (amount) return `از کدام حساب می‌توانم ${amount} بردارم؟`;
  if (/(?<!\p{L})کار (?:می|کرد)|استفاده/u.test(text)) return 'با کدام حسابم بیشتر کار می‌کنم؟';
  const isLeast = /کم\u200c?تر|خالی|أقل|اقل|least/iu.test(text);
  return `کدام حساب ${isLeast ? 'کمترین' : 'بیشترین'} موجودی را دارد؟`;
}

const compares = /نسبت به|(?:بیشتر|کمتر) شده|کمتر از|بیشتر از/u;

const goesOut = /برداشت|بیرون رفت|خارج شد|سحب|طلع|withdr|taken out/iu;
const comesIn = /واریز|ریخت|وارد (?:حساب|کارت)|deposit|^(?!.*(?:رفت|کم|خالی|کجا|راح|نزل)).*(?:[اآ]مد|اومد)/iu;
/** "چقدر از کیف پول برداشته شده؟" asks for nothing that came in. */
const sideIn = (text: string): string | false =>
  goesOut.test(text) !== comesIn.test(text) && (goesOut.test(text) ? 'فقط برداشت' : 'فقط واریز');
const lastOnes =
  /[آا]خرین (?:بار|برداشت|واریز|پول|مبلغ)|آخرش|آخر (?:شي|شيء|مبلغ|سحب|إيداع)(?!\p{L})|(?<!\p{L})کی (?:برداشت|پول)/u;

/** Why it is emptier shows by what came in and what left it. */
export function flow({ marks, text }: Meant): string {
  const account = accountIn(marks);
  // "آخرین برداشت از حساب صادرات چه بوده؟"
  if (account && lastOnes.test(text)) return `آخرین ${cameIn.test(text) ? 'واریز به' : 'برداشت از'} ${account}`;
  const since = marks.when2 ?? (compares.test(text) ? marks.when : undefined);
  // "امروز کسی پولی به حساب واریز کرده؟" may have been to any of them.
  if (!account && !since && sideIn(text) === 'فقط واریز' && !own.test(marks.account ?? ''))
    return `${marks.when ?? 'این ماه'} چه درآمدی داشتیم؟`;
  return since
    ? `موجودی ${account ?? 'همه حساب‌ها'} نسبت به ${since}`
    : joined('گردش موجودی', account ?? 'کارت خودم', marks.when ?? 'این ماه', sideIn(text));
}

export const accounts: readonly (readonly [form: string, ways: readonly Way[]])[] = [
  ['balance.one', [balance]],
  ['balance.all', [total]],
  ['balance.most', [fullest]],
  ['balance.flow', [flow]],
];
