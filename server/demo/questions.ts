// What the people whom the office sees asked the assistant in the last thirty days, as they type. Most of it is understood.
import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import { forms } from '#server/assistant/forms.ts';
import { listenTo } from '#server/assistant/listener.ts';
import { respond } from '#server/assistant/respond.ts';
import { keepTurn, layers, noteChoice, type Turn } from '#server/assistant/turns.ts';
import { findPerson, findPersonByMobile } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import type { Somebody } from './population.ts';

const familyMobile = '09120000000';
const remembered = 30 * dayMs;

/**
 * Every line but the last ends with a bar, since a line break alone does not part two questions;
 * trimming removes the breaks.
 */
const usual = `
  این ماه چقدر خرج کردم؟ | چقد خرج کردم این ماه | ماه پیش چقدر خرج کردم | خرج این هفته چقدر شد | موجودیم چقدره |
  چقدر پول دارم | قسط بعدیم کیه؟ | قسط بعدی کیه | این ماه چقدر قسط دارم؟ | کی از قسط‌هام آزاد می‌شم؟ | چک بعدیم کی سررسیدشه |
  پولم تا آخر ماه می‌رسه؟ | کم میارم؟ | روزی چقدر می‌تونم خرج کنم | کجا بیشتر خرج کردم | خرج رستوران این ماه |
  این ماه چقدر پس انداز کردم | چقدر درآمد داشتم | حقوقم کی میاد | خالص داراییم چقدره | قیمت دلار | قیمت طلا امروز |
  به کی بدهکارم | کی به من بدهکاره | هدفام به کجا رسیده | بودجه‌ام چطوره | از کجا کم کنم | وضع مالیم چطوره`
  .split('|')
  .map((text) => text.trim());
/** Nothing answers these yet. */
const strange = `
  سهام عدالتم آزاد شده؟ | سهام عدالت کی آزاد میشه | وام ازدواج چطوری میدن | سود بانکی چند درصده | بیمه عمر خوبه؟ |
  کد بورسی یعنی چی | کد بورسی چیه | مالیات بر ارث چنده | یارانه این ماه کی واریز میشه | بهترین بانک برای سپرده کدومه |
  خودرو بخرم یا طلا | اظهارنامه مالیاتی چیه`
  .split('|')
  .map((text) => text.trim());
/** Whoever asked so then chose what they meant. */
const explained: Readonly<Record<string, string>> = {
  'تتمه وامم چنده': 'next_installment',
  'تتمه قسطام چنده': 'next_installment',
  'موعد وامم کیه': 'next_installment',
};

/**
 * What is kept of an answer, so that the same question from somebody else needs no second round
 * through the assistant.
 */
interface Found extends Pick<Turn, 'layer' | 'reason' | 'intent' | 'tools' | 'meant'> {
  /** What was said. */
  readonly told: string;
}
/**
 * Kept for each database, as answers depend on its records, and let go together with it.
 */
const known = new WeakMap<Database, Map<string, Found>>();

/** The road is the same for all of them, and asked once. */
function foundFor(db: Database, personId: string, question: string): Found {
  const held = known.get(db) ?? new Map<string, Found>();
  known.set(db, held);
  const before = held.get(question);
  if (before) return before;
  // They have no records of their own; the family has all that is asked about.
  const person = findPersonByMobile(db, familyMobile) ?? findPerson(db, personId)!;
  const { answer, meant, layer, reason, intent } = respond({ db, person, listener: listenTo(db, person) }, question);
  // Names the source of the form only if something was both understood and answered; otherwise no
  // tool is noted.
  const tools = meant && answer ? [forms.get(meant.form)!.source] : [];
  // The facts are emptied, because they were found for the family and the turn belongs to somebody
  // else.
  const found = { layer, reason, intent, tools, meant: { facts: {} }, told: answer?.text ?? '' };
  held.set(question, found);
  return found;
}

/**
 * One in five is a thumbs down, and one in four of those comes without a reason.
 */
const ratings = [1, 1, 1, 1, -1];
const complaints = [[], ['wrong'], ['misread'], ['numbers']];

/** One in eight of their days has a question. */
export function questionsOf(db: Database, { id, number, joinedAt }: Somebody, _after: number, until: number) {
  // Starts at the day of joining for those who came within the thirty days.
  const since = Math.max(joinedAt, until - remembered);
  for (let today = Math.floor(since / dayMs); today <= Math.floor(until / dayMs); today++) {
    // Each person and day has a seed of its own within the thirty days: neighbouring numbers meet
    // only on days that lie 1009 apart. A later start therefore draws the same again.
    const chance = new Chance(number * 1009 + today);
    const at = today * dayMs + chance.between(4, 20) * 3_600_000;
    // The first and last day are only partly inside the range. A question due later today is left
    // for a start after that hour.
    if (!chance.happens(0.12) || at < since || at > until) continue;
    // Of 100 questions about 86 are usual; of the other 14, three quarters are strange, which is
    // 10 or 11, and the rest are those explained above.
    const question = chance.pick(
      chance.happens(0.86) ? usual : chance.happens(0.75) ? strange : Object.keys(explained),
    );
    // One id for each person and day, looked up before answering, so days that are done cost no
    // answer and no second rating.
    const turnId = idOf('demo question', `${number} ${today}`);
    if (db.sql.get`SELECT 1 FROM assistantTurn WHERE id = ${turnId}`) continue;
    // The text of the answer is parted from the rest because only the rating uses it.
    const { told, ...found } = foundFor(db, id, question);
    const asked = { id: turnId, personId: id, sessionId: turnId, at: new Date(at).toISOString(), question };
    keepTurn(db, { ...asked, ...found, ms: chance.between(4, 40) });
    // A choice is noted only where the assistant really offered choices, even if the question is
    // among the explained ones.
    const choice = found.layer === layers.choices ? explained[question] : undefined;
    if (choice) noteChoice(db, turnId, choice);
    if (chance.happens(0.1)) rate(db, { ...asked, tools: found.tools, told }, chance);
  }
}

type Answered = Pick<Turn, 'id' | 'personId' | 'at' | 'question' | 'tools'> & Pick<Found, 'told'>;

function rate(db: Database, { id, personId, at, question, tools, told }: Answered, chance: Chance) {
  const rating = chance.pick(ratings);
  // Reasons belong to a thumbs down alone, so question and answer stay empty for all others.
  const reasons = rating < 0 ? chance.pick(complaints) : [];
  // Without a reason nothing is handed over.
  const [said, answer] = reasons.length > 0 ? [question, told] : ['', ''];
  db.sql.run`
    INSERT INTO assistantFeedback (turnId, personId, at, rating, reasons, comment, question, answer, tools, status, resolution)
    VALUES (${id}, ${personId}, ${at}, ${rating}, ${JSON.stringify(reasons)}, '', ${said}, ${answer}, ${JSON.stringify(tools)}, 'new', '')
    ON CONFLICT DO NOTHING`;
}
