// What the household could do next, from what its books tell today. What was proposed before stays to be read, with what
// became of it.

import { type Insight, noStep } from '#core/model/insights/insight.ts';
import { insightSentence } from '#core/model/insights/sentence.ts';
import { addMonths, formatJalaliMonthYear, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { memberOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { rialsOf } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { totalsOf } from '#core/model/totals.ts';
import { insightsOf } from '#server/features/insights/insights.ts';
import { type Basis, basisOf } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { marketBrief } from './market-brief.ts';

/**
 * Turns what insightsOf finds in a person's books into suggestions with a title, a reason, a next
 * step and a link, and keeps them in the assistantSuggestion table. renewSuggestions puts the
 * insights together with last month's story and a market card, closes open rows that no longer
 * hold and writes the present ones. The key links a suggestion to its stored row: the part before
 * the first "|" is its subject, what follows is usually its time. suggestionsBefore reads the
 * stored rows page by page, while suggestionAbout works its answer out afresh from the insights.
 */
interface Suggestion {
  /** The same for as long as it is the same advice. */
  readonly key: string;
  /**
   * The field of the books it belongs to; fromInsight falls back to "tx" where a kind names none.
   */
  readonly domain: string;
  /**
   * What is shown of it. It is stored as JSON, and its `surface` decides where it belongs:
   * actionsNow picks those with "now".
   */
  readonly action: Doc;
}

interface Kind {
  /** That of transactions where none is named. */
  readonly domain?: string;
  /** "{}" is the record of this kind in which it was found. */
  readonly record?: 'account' | 'hadaf';
  /**
   * An empty one means there is no page to open, and suggestionAbout then gives no link.
   */
  readonly route: string;
  readonly cta: TextTriple;
  /** What the assistant can be asked about it; "{}" is what it is about. */
  readonly ask: TextTriple;
  /** How it was found. */
  readonly reason: TextTriple;
}

/**
 * Shared by the kinds that are answered by the reports. Each adds its own question and reason.
 */
const toReports = { route: '/app/reports', cta: ['دیدن گزارش', 'See the report', 'عرض التقرير'] } as const;

/** By the code of the insight. */
const kinds: Readonly<Record<string, Kind>> = {
  'cash.runway': {
    route: '/app/calendar',
    cta: ['دیدن سررسیدها', 'See payments due', 'عرض الاستحقاقات'],
    ask: ['پولم تا کی می‌رسد؟', 'How long will my money last?', 'إلى متى يكفي مالي؟'],
    reason: [
      'پولِ در دسترس، سررسیدها و خرج معمولت تا درآمد بعدی کنار هم گذاشته شد.',
      'Your available money was held against payments due and usual spending until your next income.',
      'قورن مالك المتاح بالاستحقاقات وإنفاقك المعتاد حتى دخلك القادم.',
    ],
  },
  'cash.wrong_account': {
    record: 'account',
    route: '/app/accounts/{}',
    cta: ['دیدن حساب', 'See the account', 'عرض الحساب'],
    ask: ['این هفته چه سررسیدهایی دارم؟', 'What is due this week?', 'ما استحقاقات هذا الأسبوع؟'],
    reason: [
      'سررسیدهای این هفته از موجودی حسابی که از آن پرداخت می‌شوند بیشتر است.',
      'What is due this week is more than the account holds from which it is paid.',
      'استحقاقات هذا الأسبوع أكبر من رصيد الحساب الذي تُدفع منه.',
    ],
  },
  'cheque.incoming': {
    route: '/app/chek',
    cta: ['دیدن چک‌ها', 'See the cheques', 'عرض الشيكات'],
    ask: ['چک‌های دریافتی‌ام کدام‌اند؟', 'Which cheques will I receive?', 'ما الشيكات التي سأستلمها؟'],
    reason: [
      'سررسید این چک‌ها در هفت روز آینده است.',
      'These cheques fall due within seven days.',
      'تستحق هذه الشيكات خلال سبعة أيام.',
    ],
  },
  'debt.dsr': {
    domain: 'aghsat',
    route: '/app/aghsat',
    cta: ['دیدن اقساط', 'See the installments', 'عرض الأقساط'],
    ask: [
      'چند درصد درآمدم به سررسیدها می‌رود؟',
      'What share of my income goes to dues?',
      'كم نسبة الاستحقاقات من دخلي؟',
    ],
    reason: [
      'وقتی بیش از ۳۰٪ درآمد به تعهدها برود، برای زندگی کم می‌ماند.',
      'When commitments take more than 30% of the income, little is left to live on.',
      'عندما تأخذ الالتزامات أكثر من ٣٠٪ من الدخل، يبقى القليل للعيش.',
    ],
  },
  'goal.off_track': {
    domain: 'hadaf',
    record: 'hadaf',
    route: '/app/plan/recovery?goal={}',
    cta: ['برنامه‌ی برگشت', 'Recovery plan', 'خطة العودة'],
    ask: ['هدف «{}» کی می‌رسد؟', 'When do I reach the goal “{}”?', 'متى أصل إلى هدف «{}»؟'],
    reason: [
      'واریزهایت تا امروز با تاریخ هدف مقایسه شد.',
      'What you paid in so far was compared with the date of the goal.',
      'قورن ما أودعته حتى اليوم بتاريخ الهدف.',
    ],
  },
  'spend.up': {
    ...toReports,
    ask: ['چرا این ماه بیشتر خرج کردم؟', 'Why did I spend more this month?', 'لماذا أنفقت أكثر هذا الشهر؟'],
    reason: [
      'خرج روزمره‌ی این ماه با همین روزها در ماه‌های قبل مقایسه شد.',
      'This month’s everyday spending was compared with the same days of earlier months.',
      'قورن الإنفاق اليومي لهذا الشهر بالأيام نفسها من الأشهر السابقة.',
    ],
  },
  'savings.rate': {
    route: '/app/plan',
    cta: ['برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'],
    ask: ['چقدر می‌توانم پس‌انداز کنم؟', 'How much can I save?', 'كم أستطيع أن أدخر؟'],
    reason: [
      'درآمد و خرج ماه‌های اخیر کنار هم گذاشته شد.',
      'Income and spending of the last months were compared.',
      'قورن الدخل والإنفاق في الأشهر الأخيرة.',
    ],
  },
  'emergency.fund': {
    domain: 'hadaf',
    route: '/app/hadaf',
    cta: ['دیدن هدف‌ها', 'See the goals', 'عرض الأهداف'],
    ask: ['پس‌اندازم چند ماه می‌رسد؟', 'How long would my savings last?', 'كم شهرًا تكفي مدخراتي؟'],
    reason: [
      'پولت با آنچه نیازهای یک ماه خرج برمی‌دارد سنجیده شد.',
      'Your money was held against what a month’s needs cost.',
      'قورن مالك بكلفة حاجات شهر.',
    ],
  },
  need_vs_want: {
    ...toReports,
    ask: ['از کجا کمتر خرج کنم؟', 'Where can I spend less?', 'أين يمكنني أن أنفق أقل؟'],
    reason: [
      'سهم خواسته‌ها از خرج این ماه با ماه‌های قبل مقایسه شد.',
      'The share of wants in this month’s spending was compared with earlier months.',
      'قورنت حصة الرغبات من إنفاق هذا الشهر بالأشهر السابقة.',
    ],
  },
  'habit.yearly_cost': {
    ...toReports,
    ask: ['امسال چقدر برای «{}» خرج کردم؟', 'How much did I spend on “{}” this year?', 'كم أنفقت على «{}» هذه السنة؟'],
    reason: [
      'این خرج در ماه‌های اخیر بارها تکرار شده؛ هزینه‌اش برای یک سال حساب شد.',
      'You paid for this again and again in the last months; that makes this much in a year.',
      'تكرر هذا المصروف في الأشهر الأخيرة؛ حُسبت كلفته لسنة.',
    ],
  },
  'assets.concentration': {
    domain: 'daraei',
    route: '/app/daraei',
    cta: ['دیدن دارایی‌ها', 'See the assets', 'عرض الأصول'],
    ask: ['دارایی‌هایم چقدر می‌ارزد؟', 'What are my assets worth?', 'كم تساوي أصولي؟'],
    reason: [
      'ارزش امروزِ هر نوع دارایی با کل دارایی‌هایت سنجیده شد.',
      'Today’s value of each kind of asset was held against all your assets.',
      'قورنت قيمة كل نوع من الأصول اليوم بمجموع أصولك.',
    ],
  },
  'c2c.unlabelled': {
    route: '',
    cta: ['بگو چی بوده', 'Say what it was', 'أخبرنا ما كان'],
    ask: ['این ماه چقدر کارت‌به‌کارت کردم؟', 'How much did I transfer this month?', 'كم حوّلت هذا الشهر؟'],
    reason: [
      'چند بار به این کارت پول رفته و معلوم نیست خرج بوده یا جابه‌جایی.',
      'Money went to this card several times, and nobody said whether it was spent or only moved.',
      'ذهب المال إلى هذه البطاقة عدة مرات، ولا يُعرف أكان إنفاقًا أم نقلًا.',
    ],
  },
  // Told among the stories.
  'week.summary': {
    route: '/app/checkin',
    cta: ['چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'],
    ask: ['این هفته کجا خرج کردم؟', 'Where did I spend this week?', 'أين أنفقت هذا الأسبوع؟'],
    reason: [
      'فقط خرج‌های روزمره است؛ اجاره، قسط و خریدهای بزرگِ یک‌باره جدا حساب می‌شوند.',
      'This is everyday spending only; rent, loans and large single purchases count apart.',
      'هذا الإنفاق اليومي فقط؛ الإيجار والأقساط والمشتريات الكبيرة المنفردة تُحسب على حدة.',
    ],
  },
};

function fromInsight({ t, money, language }: Basis, insight: Insight): Suggestion | undefined {
  const { code, params, textKey, dedupKey, fact, action, evidence = [] } = insight;
  const say = (key: string) => insightSentence(key, params, { money, language });
  // An insight may bring its own text key; otherwise the key is made from the code, so "spend.up"
  // is looked up as "ins.spend.up".
  const title = say(textKey ?? `ins.${code}`);
  // Less spending borrows the page, question and reason of more spending. Title, id and class
  // still come from its own code.
  const kind = memberOf<Kind>(kinds, code === 'spend.down' ? 'spend.up' : code);
  // An insight without a sentence or without an entry in `kinds` makes no suggestion. A new code
  // therefore stays unseen until it is added there.
  if (!title || !kind) return;
  const { domain = 'tx', record, route, cta, ask, reason } = kind;
  // Evidence lines have the form "account:7". For the kind "account" this takes out "7", and the
  // route becomes "/app/accounts/7". Where no line fits, the id is empty.
  const id = evidence.find((line) => line.startsWith(`${record}:`))?.slice(`${record}:`.length) ?? '';
  const isStory = code === 'week.summary';
  // The next step is left out for the story of the week and where the insight says that there is
  // none; body is then empty. Otherwise the label of the action is the text key, or one made from
  // the code with ".action" at its end.
  const step = isStory || action?.kind === noStep ? undefined : say(action?.label ?? `ins.${code}.action`);
  // With the period in the key, the same advice in a new period is a new suggestion. The name goes
  // into `ask` through a function, so that a "$&" typed in it is not read as a replacement
  // pattern. The id is encoded because it can land in a query as well as in a path.
  return {
    key: [dedupKey ?? code, fact.period ?? ''].join('|'),
    domain,
    action: {
      id: code,
      class: code,
      title,
      body: step ?? '',
      reason: t(...reason),
      ask: t(...ask).replace('{}', () => textOf(params.onvan) || textOf(params.title)),
      cta: t(...cta),
      route: route.replace('{}', encodeURIComponent(id)),
      surface: isStory ? 'story.week' : 'now',
      ...(code === 'c2c.unlabelled' && { payload: { card: params.destination } }),
    },
  };
}

/** One of them by its sentence or code, for who asks what it means and what to do about it. */
export function suggestionAbout(basis: Basis, sentence: string, code: string | undefined) {
  // With neither a sentence nor a code there is nothing to look for, so the insights are not
  // worked out at all.
  if (!sentence && !code) return;
  // An empty list stands in for an insight that makes no suggestion, and flatMap drops it.
  const found = insightsOf(basis, basis.now).insights.flatMap((insight) => fromInsight(basis, insight) ?? []);
  // The sentence is tried first over the whole list, because several insights can share a code. It
  // must equal today's title exactly; if figures or language have changed since, the code still
  // finds the first of its kind.
  const same = found.find(({ action }) => action.title === sentence) ?? found.find(({ action }) => action.id === code);
  if (!same) return;
  // The order of the names on both sides must agree: `step` is filled from body and `title` from
  // cta, the label of the link.
  const [id, reason, step, title, route] = ['id', 'reason', 'body', 'cta', 'route'].map((name) =>
    textOf(same.action[name]),
  ) as [string, string, string, string, string];
  return { code: id, reason, step, links: route ? [{ title, route }] : [] };
}

/** How the last whole month went. */
function ofLastMonth(basis: Basis): Suggestion | undefined {
  const { t, money, now, db, owner, language } = basis;
  // Counted from the running month, so in month 1 this is month 12 of the year before.
  const month = addMonths(yearMonthOf(now), -1);
  const start = jalaliMonthStart(month);
  // Ends where the running month starts, so what is booked in the running month stays out.
  const transactions = transactionsBetween(db, owner, start, jalaliMonthStart(addMonths(month, 1)));
  // Amounts are converted to rials before they are added up. One that gives no rial value adds 0
  // to the sums.
  const { income, expense, count } = totalsOf(transactions, (transaction) => rialsOf(transaction, basis.rates) ?? 0);
  // A month without transactions has no story, rather than one that tells of zeros.
  if (count === 0) return;
  const name = formatJalaliMonthYear(month, language);
  const [came, went] = [money.ofRials(income), money.ofRials(expense)];
  // Year and month in the key give each month a story of its own. Running this again in the same
  // month finds the same row and brings its figures up to date.
  return {
    key: `month.story|${month.year}-${month.month}`,
    domain: 'tx',
    action: {
      id: 'month.story',
      class: 'story.month',
      title: t(
        `${name}: ${came} درآمد و ${went} خرج داشتی.`,
        `${name}: ${came} came in and ${went} went out.`,
        `${name}: دخل ${came} وخرج ${went}.`,
      ),
      body: '',
      ask: t('ماه پیش کجا خرج کردم؟', 'Where did I spend last month?', 'أين أنفقت الشهر الماضي؟'),
      cta: t('داستان ماه', 'Story of the month', 'قصة الشهر'),
      route: '/app/reports?tab=narrative&range=month',
      surface: 'story.month',
    },
  };
}

/**
 * Does not depend on an insight, so it is among the suggestions on each run. The key changes with
 * the month, while the payload is made anew each time and replaces the stored one.
 */
function ofMarket(basis: Basis): Suggestion {
  const { year, month } = yearMonthOf(basis.now);
  return {
    key: `asset.brief|${year}-${month}`,
    domain: 'daraei',
    action: {
      id: 'asset.brief',
      class: 'asset.brief',
      title: basis.t('بازار این ماه', 'This month’s market', 'سوق هذا الشهر'),
      body: '',
      cta: basis.t('نمای بازار', 'Market view', 'أسعار السوق'),
      route: '/app/price-board',
      surface: 'assets',
      payload: marketBrief(basis),
    },
  };
}

/** Works out what holds now. What held before and does no more is done, or was meant for a time that has passed. */
export function renewSuggestions(db: Database, person: Person, now = Date.now()): readonly Suggestion[] {
  const basis = basisOf(db, person, now);
  const insights = insightsOf(basis, now).insights.map((insight) => fromInsight(basis, insight));
  // Insights stand first, in the order in which they came, then the story and the market. Writing
  // and return value both build on this order.
  const found = [...insights, ofLastMonth(basis), ofMarket(basis)].filter((suggestion) => suggestion !== undefined);
  const at = new Date(now).toISOString();
  // The subject without its time: "asset.brief|1400-5" and "asset.brief|1400-6" both give
  // "asset.brief".
  const sameAs = (key: string) => key.split('|')[0];
  const present = new Set(found.map(({ key }) => key));
  const subjects = new Set(found.map(({ key }) => sameAs(key)));
  // Closing the old rows and writing the present ones belong together in one transaction; between
  // the two, the list would lack what has just come up.
  db.transaction(() => {
    // Rows that are already done or expired are not looked at, so their status stays as it is
    // unless the same key is found again below.
    const open = db.sql.all`
      SELECT key, action ->> 'surface' AS surface FROM assistantSuggestion
      WHERE personId = ${person.id} AND status = 'open'`;
    for (const { key, surface } of open as { key: string; surface: string }[]) {
      // Still holds, so the row stays open and is refreshed below. One that is gone is expired if
      // its subject lives on under another key, as when a new month begins, or if it was a story.
      // Otherwise the cause has gone from the books, and it counts as done.
      if (present.has(key)) continue;
      // A story asks for nothing that could be done.
      const status = subjects.has(sameAs(key)) || surface.startsWith('story.') ? 'expired' : 'done';
      db.sql.run`UPDATE assistantSuggestion SET status = ${status} WHERE personId = ${person.id} AND key = ${key}`;
    }
    // What matters most is written last, and so read first.
    for (const { key, domain, action } of found.toReversed()) {
      // Personal and key together name one row. If it exists, it is opened again, even after it
      // was done, and gets the new action; its number, time and domain stay, so it keeps its place
      // in the list. `ref` carries the key inside the stored action.
      db.sql.run`
        INSERT INTO assistantSuggestion (personId, key, at, status, domain, action)
        VALUES (${person.id}, ${key}, ${at}, 'open', ${domain}, ${JSON.stringify({ ...action, ref: key })})
        ON CONFLICT (personId, key) DO UPDATE SET status = 'open', action = excluded.action`;
    }
  });
  // toReversed made a copy, so the caller gets the most important first.
  return found;
}

/** The newest first; the cursor is the number of the last one that was read. */
export function suggestionsBefore({ sql }: Database, personId: string, cursor: number, limit: number) {
  // Reads one row more than asked for, just to learn whether more follow: with a limit of 20, a
  // 21st row means there is another page.
  const rows = sql.all`
    SELECT number, at, status, domain, action FROM assistantSuggestion
    WHERE personId = ${personId} AND number < ${cursor} ORDER BY number DESC LIMIT ${limit + 1}` as (Record<
    'at' | 'status' | 'domain' | 'action',
    string
  > & { readonly number: number })[];
  // The extra row is not shown. The cursor is the number of the last shown row, and as the query
  // takes smaller numbers only, the next page begins with the row held back here. An empty cursor
  // marks the end.
  const shown = rows.slice(0, limit);
  return {
    items: shown.map(({ at, status, domain, action }) => ({ at, status, domain, action: JSON.parse(action) as Doc })),
    nextCursor: rows.length > limit ? String(shown.at(-1)!.number) : '',
  };
}

/** What one can act on right now. */
export const actionsNow = (found: readonly Suggestion[]): readonly Doc[] =>
  found.filter(({ action }) => action.surface === 'now').map(({ key, action }) => ({ ...action, ref: key }));
