// What a period comes to in a few sentences, and what in it needs somebody's attention.
import { formatRoughPercent, inSentence } from '#core/model/format.ts';
import type { AppLanguage, Texts, TextTriple } from '#core/model/language.ts';
import { earlierName } from './period.ts';
import type { Features, Funnel, Growth, Lifecycle, Overview, Revenue, Support } from './reports.ts';

/**
 * In rising need of attention: 'unknown' is given where the data cannot carry a judgement, and
 * overviewVerdict may lift 'steady' to 'good' or turn either into 'warning'.
 */
export type Tone = 'unknown' | 'good' | 'steady' | 'warning';

export interface Verdict {
  readonly tone: Tone;
  readonly text: string;
}

/** Each is undefined where its report failed. */
export interface Known {
  /**
   * The one report that must be there: the check for enough data and the opening sentence on
   * sign-ups both come from it. The other three may fail and only cost the verdict their
   * sentences.
   */
  readonly overview: Overview;
  readonly revenue: Revenue | undefined;
  readonly lifecycle: Lifecycle | undefined;
  readonly support: Support | undefined;
}

/** A change of less than this many percent says nothing. */
const telling = 10;
/**
 * In percent, in tickets and in sentences. The first two are strict limits: an activation of
 * exactly 20 and a count of exactly 4 unanswered tickets raise no warning yet.
 */
const [lowActivation, manyTickets, mostWarnings] = [20, 4, 2];

/**
 * Opens with intakeSentence, adds revenue where it grew tellingly, then appends warnings. Good
 * news can lift the tone by one step, while a single warning decides it, however good the rest is.
 */
export function overviewVerdict(known: Known, t: Texts, language: AppLanguage): Verdict {
  const { overview, revenue, lifecycle, support } = known;
  // Comes before the figures are looked at, since changes against an earlier period without enough
  // data would read as trends.
  if (!overview.window.sufficient) {
    const text = t(
      'هنوز آن‌قدر داده نداریم که بشود درباره‌ی این بازه حکمی داد.',
      'There is not enough data yet to judge this period.',
      'لا توجد بيانات كافية بعد للحكم على هذه الفترة.',
    );
    return { tone: 'unknown', text };
  }
  const percent = (value: number) => formatRoughPercent(value, language);
  const signUps = intakeSentence(overview, t);
  const sentences = [signUps.text];
  // Starts from the tone of the sign-ups; below it can only go from 'steady' to 'good', or give
  // way to 'warning' at the end.
  let { tone } = signUps;
  // A failed revenue report becomes an empty object, so earned is 0 and growth null. The defaults
  // stand in only for undefined: a deltaPct that is null stays null and is ruled out by the next
  // condition.
  const { value: earned = 0, deltaPct: growth = null } = revenue?.revenueRial ?? {};
  if (earned > 0 && growth !== null && growth >= telling) {
    const rise = percent(growth);
    sentences.push(t(`درآمد ${rise} رشد کرده.`, `Revenue grew ${rise}.`, `نمت الإيرادات ${rise}.`));
    // Fewer sign-ups keep their 'warning' even when revenue grew; the sentence about the rise is
    // still said.
    if (tone === 'steady') tone = 'good';
  }
  const { newUsers, activationRate } = overview;
  const activation = percent(activationRate.value);
  const tickets = inSentence(support?.unanswered ?? 0);
  const ending = inSentence(revenue?.expiringSoon ?? 0);
  // The order is the order of importance, because only the first two are written out. With a
  // quickRatio of 0.8, an activation of 15 and 6 unanswered tickets, the shrinking base and the
  // activation are told and the tickets are not. A missing figure falls back to a value that
  // raises nothing: 1 for the ratio, 0 for the counts.
  const warnings = [
    (lifecycle?.quickRatio ?? 1) < 1 &&
      t(
        'ریزش از ورودی بیشتر است؛ پایه‌ی کاربران دارد آب می‌رود.',
        'Churn exceeds intake: the user base is shrinking underneath.',
        'الفقد يفوق التدفق: قاعدة المستخدمين تتقلص.',
      ),
    newUsers.value > 0 &&
      activationRate.value < lowActivation &&
      t(
        `اما فعال‌سازی فقط ${activation} است؛ تازه‌واردها چیزی ثبت نمی‌کنند.`,
        `But activation is only ${activation}: newcomers are not recording anything.`,
        `لكن التفعيل ${activation} فقط: الوافدون الجدد لا يسجلون شيئًا.`,
      ),
    (support?.unanswered ?? 0) > manyTickets &&
      t(
        `پشتیبانی عقب افتاده: ${tickets} تیکت هنوز بی‌پاسخ است.`,
        `Support is behind: ${tickets} tickets still have no reply.`,
        `الدعم متأخر: ${tickets} تذاكر بلا رد.`,
      ),
    (revenue?.expiringSoon ?? 0) > 0 &&
      t(
        `${ending} اشتراک تا دو هفته‌ی دیگر تمام می‌شود.`,
        `Within two weeks ${ending} subscriptions end.`,
        `خلال أسبوعين تنتهي ${ending} اشتراكات.`,
      ),
  ].filter((warning) => warning !== false);
  // The tone looks at the warnings before they are cut to mostWarnings, and the cut ones are
  // simply not mentioned.
  return {
    tone: warnings.length > 0 ? 'warning' : tone,
    text: [...sentences, ...warnings.slice(0, mostWarnings)].join(' '),
  };
}

/**
 * The first sentence of overviewVerdict, together with the tone that it starts from. The caller
 * has already made sure that the window is sufficient; this function does not check it.
 */
function intakeSentence({ newUsers: { value, deltaPct }, window }: Overview, t: Texts): Verdict {
  const [fa, en, ar] = earlierName(window);
  const count = inSentence(value);
  // Asked before deltaPct, so a period without sign-ups gets its own wording and a 'steady' tone
  // whatever the change is.
  if (value === 0) {
    const text = t(
      'در این بازه هیچ کاربر تازه‌ای ثبت‌نام نکرد.',
      'No new users registered in this period.',
      'لم يسجل أي مستخدم جديد في هذه الفترة.',
    );
    return { tone: 'steady', text };
  }
  // Null has to be caught here, as the comparisons below need a number. A change of 9.9 either way
  // counts as the same, one of exactly 10 does not.
  if (deltaPct === null || Math.abs(deltaPct) < telling) {
    const text = t(`اوضاع تقریباً مثل ${fa} است.`, `Things look much like ${en}.`, `الوضع تقريبًا مثل ${ar}.`);
    return { tone: 'steady', text };
  }
  if (deltaPct > 0) {
    const text = t(
      `بازه‌ی خوبی بود: ${count} کاربر تازه آمدند و روند رو به بالاست.`,
      `A good period: ${count} new users joined and the trend is up.`,
      `فترة جيدة: انضم ${count} مستخدمين والاتجاه صاعد.`,
    );
    return { tone: 'good', text };
  }
  // Only a fall of 10 percent or more gets this far.
  const text = t(
    `ورودی کم شده: ${count} کاربر تازه، کمتر از ${fa}.`,
    `Intake is down: ${count} new users, fewer than ${en}.`,
    `انخفض التدفق: ${count} مستخدمين، أقل من ${ar}.`,
  );
  return { tone: 'warning', text };
}

/**
 * Held in three languages at once, so whoever shows it picks one. The percentages inside are
 * already written for the language given to findingsIn, in each of the three texts.
 */
export interface Finding {
  readonly severity: 'high' | 'medium' | 'low';
  readonly title: TextTriple;
  readonly detail: TextTriple;
}

/**
 * The position is the rank by which findingsIn sorts. A severity that is missing here would get -1
 * from indexOf and come before 'high'.
 */
const severities = ['high', 'medium', 'low'];
const mostFindings = 3;

/** The gravest first. */
export function findingsIn(
  overview: Overview,
  features: Features | undefined,
  language: AppLanguage,
): readonly Finding[] {
  // Some rules need no comparison, but without enough data they are left out as well.
  if (!overview.window.sufficient) return [];
  const { newUsers, activeUsers, activationRate, retention, stickiness } = overview;
  const percent = (value: number | null) => formatRoughPercent(value ?? 0, language);
  // Written out before it is known which rules hold. A deltaPct of null is formatted as 0, but
  // that text is never shown: the rules that use it need a fall of at least 20 or 25 percent.
  const [activation, back, habit] = [activationRate, retention, stickiness].map(({ value }) => percent(value));
  const [fewerActive, fewerNew] = [activeUsers, newUsers].map(({ deltaPct }) => percent(deltaPct));
  // An area counts as unused by the users of this period alone. If the features report failed,
  // this is 0 and its rule does not hold.
  const unused = features?.features.filter(({ users }) => users.value === 0).length ?? 0;
  const areas = inSentence(unused);
  const [fa, en, ar] = earlierName(overview.window);
  // Each condition stands beside its finding, and the findings are built whether or not it holds.
  // Rules on a share also ask for at least 10 people, so that a handful cannot raise an alarm: 2
  // of 12 sign-ups recording something, about 17 percent, is reported, while 1 of 6 is not.
  const rules: readonly (readonly [holds: boolean, finding: Finding])[] = [
    [
      newUsers.value >= 10 && activationRate.value < 20,
      {
        severity: 'high',
        title: ['تازه‌واردها شروع نمی‌کنند', 'Newcomers aren’t starting', 'الوافدون الجدد لا يبدؤون'],
        detail: [
          `فقط ${activation} از کسانی که در این بازه ثبت‌نام کردند چیزی ثبت کرده‌اند. رشد بدون این عدد، تشریفاتی است.`,
          `Only ${activation} of this period’s sign-ups recorded anything. Growth without this is a vanity number.`,
          `فقط ${activation} ممن سجّلوا هذه الفترة سجّلوا شيئًا. النمو بدون هذا رقم شكلي.`,
        ],
      },
    ],
    [
      activeUsers.value >= 10 && retention.value < 40,
      {
        severity: 'high',
        title: ['کاربران برنمی‌گردند', 'Users aren’t coming back', 'المستخدمون لا يعودون'],
        detail: [
          `فقط ${back} از فعال‌های نیمه‌ی اول بازه، در نیمه‌ی دوم هم فعال بودند.`,
          `Only ${back} of those active in the first half were still active in the second.`,
          `فقط ${back} من نشطي النصف الأول بقوا نشطين في النصف الثاني.`,
        ],
      },
    ],
    [
      (activeUsers.deltaPct ?? 0) <= -20,
      {
        severity: 'high',
        title: ['کاربران فعال کم شده‌اند', 'Active users are down', 'انخفض المستخدمون النشطون'],
        detail: [
          `${fewerActive} کمتر از ${fa}. اگر ثبت‌نام هم کم نشده، یعنی کاربران فعلی دارند می‌روند.`,
          `${fewerActive} fewer than ${en}. If sign-ups held steady, existing users are leaving.`,
          `أقل بـ ${fewerActive} من ${ar}. إذا ثبت التسجيل، فالمستخدمون الحاليون يغادرون.`,
        ],
      },
    ],
    [
      (newUsers.deltaPct ?? 0) <= -25,
      {
        severity: 'medium',
        title: ['ثبت‌نام کند شده', 'Sign-ups have slowed', 'تباطأ التسجيل'],
        detail: [`${fewerNew} کمتر از ${fa}.`, `${fewerNew} fewer than ${en}.`, `أقل بـ ${fewerNew} من ${ar}.`],
      },
    ],
    [
      activeUsers.value >= 10 && stickiness.value < 10,
      {
        severity: 'medium',
        title: ['به عادت تبدیل نشده', 'Not yet a habit', 'لم يصبح عادة بعد'],
        detail: [
          `فقط ${habit} از کاربران ۳۰ روز اخیر، در آخرین روز کامل هم آمده‌اند.`,
          `Only ${habit} of the users of the last 30 days came on the last full day, too.`,
          `فقط ${habit} من مستخدمي آخر ٣٠ يومًا أتوا في آخر يوم كامل أيضًا.`,
        ],
      },
    ],
    [
      unused > 0,
      {
        severity: 'low',
        title: [`${areas} بخش بدون استفاده`, `${areas} unused areas`, `${areas} أقسام لم يستخدمها أحد`],
        detail: [
          'هیچ کاربری آنجا نرفته؛ یا به کار کسی نمی‌آید یا کسی پیدایش نمی‌کند.',
          'Nobody goes there: either nobody needs it, or nobody finds it.',
          'لا يدخل أحد هناك: إما لا حاجة إليه أو لا يجده أحد.',
        ],
      },
    ],
  ];
  // An empty array drops a rule that does not hold. The sort is stable, so within one severity the
  // order of the rules above decides. The cut must come after it, or a 'low' could push out a
  // 'high'.
  return rules
    .flatMap(([holds, finding]) => (holds ? finding : []))
    .sort((a, b) => severities.indexOf(a.severity) - severities.indexOf(b.severity))
    .slice(0, mostFindings);
}

/** How many signed up: "in the last 30 days" is said only of days that end today. */
export function signUpHeadline(overview: Overview, isPresent: boolean, t: Texts, language: AppLanguage): string {
  const { newUsers, activationRate, window } = overview;
  const [days, count] = [inSentence(window.days), inSentence(newUsers.value)];
  // Without sign-ups there is nobody to take a share of, so the second half about activation is
  // left out.
  if (newUsers.value <= 0) {
    return isPresent
      ? t(
          `در ${days} روز گذشته کسی ثبت‌نام نکرد.`,
          `Nobody signed up in the last ${days} days.`,
          `لم يسجّل أحد في آخر ${days} أيام.`,
        )
      : `${nobodyIn(t)}.`;
  }
  // Carries no full stop, because the clause about activation goes on from it.
  const came = isPresent
    ? t(
        `در ${days} روز گذشته ${count} نفر ثبت‌نام کردند`,
        `In the last ${days} days, ${count} people signed up`,
        `في آخر ${days} أيام، سجّل ${count} أشخاص`,
      )
    : signedUp(count, t);
  const share = formatRoughPercent(activationRate.value, language);
  const began =
    activationRate.value <= 0
      ? t(
          'ولی هیچ‌کدام هنوز چیزی ثبت نکرده‌اند.',
          'but none of them have recorded anything yet.',
          'لكن لم يسجّل أي منهم شيئًا بعد.',
        )
      : t(
          `و ${share} آن‌ها دست‌کم یک چیز ثبت کرده‌اند.`,
          `and ${share} of them recorded at least one thing.`,
          `و${share} منهم سجّلوا شيئًا واحدًا على الأقل.`,
        );
  return `${came} ${began}`;
}

/**
 * Half a sentence without its full stop: signUpHeadline goes on with the activation, growthVerdict
 * with the comparison.
 */
const signedUp = (count: string, t: Texts) =>
  t(`${count} نفر ثبت‌نام کردند`, `${count} people signed up`, `سجّل ${count} أشخاص`);
/**
 * Also left open at the end, so both callers add their own punctuation.
 */
const nobodyIn = (t: Texts) =>
  t('در این بازه کسی ثبت‌نام نکرد', 'Nobody signed up in this period', 'لم يسجّل أحد في هذه الفترة');

/**
 * Gives undefined where there is no pace to speak of: too little data, no known change, or no
 * sign-ups. Callers have to leave the sentence out then.
 */
export function paceSentence({ window, newUsers }: Overview, t: Texts, language: AppLanguage): string | undefined {
  const { value, deltaPct } = newUsers;
  if (!window.sufficient || deltaPct === null || value <= 0) return;
  const change = formatRoughPercent(deltaPct, language);
  const [fa, en, ar] = earlierName(window);
  // The same limit as in intakeSentence, so both call the same change small. The figure itself is
  // not named here.
  if (Math.abs(deltaPct) < telling) {
    return t(
      `سرعت ثبت‌نام تقریباً مثل ${fa} است.`,
      `Sign-ups are running at about the same pace as in ${en}.`,
      `وتيرة التسجيل تقريبًا مثل ${ar}.`,
    );
  }
  return deltaPct > 0
    ? t(
        `سرعت ثبت‌نام ${change} بیشتر از ${fa} است.`,
        `Sign-ups are running ${change} faster than in ${en}.`,
        `وتيرة التسجيل أسرع بـ ${change} من ${ar}.`,
      )
    : t(
        `سرعت ثبت‌نام ${change} کمتر از ${fa} است.`,
        `Sign-ups are running ${change} slower than in ${en}.`,
        `وتيرة التسجيل أبطأ بـ ${change} من ${ar}.`,
      );
}

/** What the period was for growth: how many came, and whether more came than went. */
export function growthVerdict(
  { window, newTotal }: Growth,
  lifecycle: Lifecycle | undefined,
  t: Texts,
  language: AppLanguage,
): Verdict {
  const { value, deltaPct } = newTotal;
  const came = value === 0 ? nobodyIn(t) : signedUp(inSentence(value), t);
  const change = formatRoughPercent(deltaPct ?? 0, language);
  const [fa, en, ar] = earlierName(window);
  // Put straight after the count, so it brings its own comma and is empty where no comparison can
  // be made.
  const beside =
    value === 0 || !window.sufficient || deltaPct === null
      ? ''
      : Math.abs(deltaPct) < telling
        ? t(`، تقریباً مثل ${fa}`, `, about the same as ${en}`, `، تقريبًا مثل ${ar}`)
        : deltaPct > 0
          ? t(`، ${change} بیشتر از ${fa}`, `, ${change} more than ${en}`, `، أكثر بنسبة ${change} من ${ar}`)
          : t(`، ${change} کمتر از ${fa}`, `, ${change} fewer than ${en}`, `، أقل بنسبة ${change} من ${ar}`);
  // Null for too little data, a failed lifecycle report or a ratio that is not known. The verdict
  // is then 'unknown' but still says how many came.
  const ratio = window.sufficient ? (lifecycle?.quickRatio ?? null) : null;
  if (ratio === null) return { tone: 'unknown', text: `${came}${beside}.` };
  // A ratio of exactly 1 counts as growth, which agrees with overviewVerdict, where only less than
  // 1 is a warning.
  const ending =
    ratio >= 1
      ? t(
          '؛ ورودی‌ها از ریزش جلوترند و رشد واقعی است.',
          '; arrivals outpace churn — the growth is real.',
          '؛ القادمون أكثر من المغادرين، والنمو حقيقي.',
        )
      : t(
          '؛ ولی ریزش از ورودی جلوتر است: به همان سرعتی که می‌آیند، می‌روند.',
          '; but churn outpaces arrivals — people leave as fast as they come.',
          '؛ ولكن المغادرين أكثر من القادمين: يغادرون بسرعة قدومهم.',
        );
  return { tone: ratio >= 1 ? 'good' : 'warning', text: `${came}${beside}${ending}` };
}

/** Only where enough people signed up for a share. */
export function activationShare(funnel: Funnel | undefined): number | undefined {
  // An absent or empty funnel leaves first undefined. Once first is there, funnel is too, which is
  // why it can be asserted. A funnel without a 'recorded' step gives undefined as well.
  const [first] = funnel?.steps ?? [];
  return first && first.count >= 10 ? funnel!.steps.find(({ key }) => key === 'recorded')?.pct : undefined;
}

export interface Drop {
  /** In percent of the step before; undefined where nobody stood there, or more came than stood there. */
  readonly percent: number | undefined;
  /**
   * True for one step at most: the first of equal drops, and none where nobody was lost.
   */
  readonly isBiggest: boolean;
}

/** How many were lost before each step. */
export function dropsOf(steps: Funnel['steps']): readonly Drop[] {
  // Counts of 100, 60 and 45 give undefined, 40 and 25, as each loss is measured against the step
  // before and not against the first. The first step has nothing before it, so it falls under the
  // same check as a step after an empty one.
  const drops = steps.map(({ count }, place) => {
    const before = steps[place - 1]?.count ?? 0;
    return before > 0 && count <= before ? ((before - count) / before) * 100 : undefined;
  });
  // Undefined counts as 0 here. Without steps this is -Infinity, which the next line treats like
  // no loss.
  const biggest = Math.max(...drops.map((drop) => drop ?? 0));
  const place = biggest > 0 ? drops.indexOf(biggest) : -1;
  return drops.map((percent, index) => ({ percent, isBiggest: index === place }));
}

/** Of all cohorts together, each by its size and as far as it has come. */
export function retentionCurve(cohorts: readonly { size: number; periods: readonly number[] }[]): readonly number[] {
  const curve: number[] = [];
  // Has no end condition of its own: it stops at the first index that no cohort with people has
  // reached, which comes because the lists are finite.
  for (let index = 0; ; index++) {
    // Young cohorts drop out as the index grows instead of counting as 0, which would pull the end
    // of the curve down. Leaving out empty ones makes people 0 only where none is left, so the
    // division below is never by 0.
    const reached = cohorts.filter(({ size, periods }) => size > 0 && periods.length > index);
    const people = reached.reduce((sum, { size }) => sum + size, 0);
    if (people === 0) return curve;
    // Cohorts of 100 and 50 people with 40 and 10 at this index give (4000 + 500) / 150 = 30,
    // where a plain mean would say 25.
    curve.push(reached.reduce((sum, { size, periods }) => sum + size * periods[index]!, 0) / people);
  }
}
