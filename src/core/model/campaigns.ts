// What campaigns are made of, by name, and what must be right before one can be saved.
import { dayNumber } from './day-number.ts';
import type { CampaignStepError } from './enums/staff.ts';
import { memberOf } from './json.ts';
import type { TextTriple } from './language.ts';
import type { Campaign, CampaignStatus, CampaignStep } from './records/campaign.ts';

/**
 * Given a union of keys, the compiler demands a text for each of them. Without one any string is a
 * key, so those tables have to be asked through memberOf. The texts stand in the order Persian,
 * English, Arabic.
 */
type Names<K extends string = string> = Readonly<Record<K, TextTriple>>;

export const kindNames: Names<Campaign['kind']> = {
  auto: [
    'خودکار: هر عضو تازه از روز پیوستنش',
    'Automatic: each new member from their join day',
    'تلقائية: كل عضو جديد من يوم انضمامه',
  ],
  manual: [
    'یک‌باره: همه‌ی گروه از تاریخ شروع',
    'One-off: the whole group from the start date',
    'لمرة واحدة: المجموعة كلها من تاريخ البداية',
  ],
};

/** Where people are stuck, in this order. */
export const segmentNames: Names = {
  never_used: [
    'ثبت‌نام کردند ولی هیچ چیزی ثبت نکردند',
    'Signed up but never recorded anything',
    'سجّلوا لكنهم لم يسجّلوا أي شيء',
  ],
  no_aha: [
    'داده دارند ولی هنوز به ارزش نرسیده‌اند',
    'Have data but haven’t seen the value yet',
    'لديهم بيانات لكنهم لم يصلوا إلى القيمة بعد',
  ],
  churned: ['بیش از یک ماه است نیامده‌اند', 'Haven’t come back in over a month', 'لم يعودوا منذ أكثر من شهر'],
  dormant: ['۷ تا ۳۰ روز است نیامده‌اند', 'Away for 7 to 30 days', 'غائبون منذ ٧ إلى ٣٠ يومًا'],
  light: ['ماهی چند روز بیشتر سر نمی‌زنند', 'Drop by only a few days a month', 'يزورون بضعة أيام فقط في الشهر'],
  healthy: ['فعال و سالم', 'Active and healthy', 'نشطون وبخير'],
};

export const channelNames: Names<Campaign['channel']> = {
  push: ['اعلان اپ', 'Push notification', 'إشعار التطبيق'],
  sms: [
    'پیامک، فقط به کسی که اعلان نمی‌گیرد',
    'SMS, only to those push can’t reach',
    'رسالة نصية، فقط لمن لا يصله الإشعار',
  ],
  push_then_sms: ['اعلان، و پیامک برای بقیه', 'Push, then SMS for the rest', 'إشعار، ثم رسالة نصية للبقية'],
};

/**
 * The keys are what a campaign holds in goal.event. A new goal also has to be entered in openGoals
 * or the fallback of goalsFor, or campaignProblem refuses it for every group.
 */
export const goalNames: Names = {
  owns_data: ['اولین داده‌اش را ثبت کند', 'Records their first data', 'يسجّل أول بيانات له'],
  first_aha: ['به اولین بینشش برسد', 'Reaches their first insight', 'يصل إلى أول رؤية له'],
  active_day: ['یک روز فعال داشته باشد', 'Has an active day', 'يكون له يوم نشط'],
};

/** By group, what its people have not done yet. Nobody can do the others for the sake of a message. */
const openGoals: Readonly<Record<string, readonly string[]>> = {
  never_used: ['owns_data', 'first_aha', 'active_day'],
  no_aha: ['first_aha', 'active_day'],
};

/**
 * A group without an entry, such as churned or light, is left with active_day alone.
 */
export const goalsFor = (segment: string): readonly string[] => memberOf(openGoals, segment) ?? ['active_day'];

/**
 * The answer to a goal outside goalsFor, for example first_aha for the group churned.
 */
const goalIsBehind: TextTriple = [
  'همه‌ی این گروه این کار را کرده‌اند؛ هدف دیگری انتخاب کن.',
  'Everybody in this group has done that already; choose another goal.',
  'فعل كل من في هذه المجموعة ذلك من قبل؛ اختر هدفًا آخر.',
];

/** By the goal, what somebody is thanked for. */
export const thanksFor: Names = {
  owns_data: ['ثبت اولین داده‌هایت', 'recording your first data', 'تسجيل أول بياناتك'],
  first_aha: ['دیدن اولین بینشت', 'seeing your first insight', 'أول ملاحظة لك عن مالك'],
  active_day: ['سر زدن به وارنو', 'coming by', 'زيارتك لوارنو'],
};

/** Why somebody gets no message who is not left alone on purpose; "N" stands for the days of the settings. */
export const whyNotNames = {
  tooSoon: [
    'در N روز گذشته از کمپین دیگری پیام گرفته‌اند',
    'Another campaign wrote to them in the last N days',
    'راسلتهم حملة أخرى في آخر N أيام',
  ],
  unanswered: [
    'به پیام‌های پیشین جوابی نداده‌اند',
    'They answered none of the earlier messages',
    'لم يجيبوا عن الرسائل السابقة',
  ],
  refused: [
    'کمپین‌ها را خاموش کرده‌اند یا حسابشان بسته است',
    'They switched campaigns off, or their account is closed',
    'أوقفوا الحملات أو أُغلق حسابهم',
  ],
  noWay: [
    'با این کانال و تنظیمات فعلی پیامی به آن‌ها نمی‌رسد',
    'This channel doesn’t reach them with the present settings',
    'لا تصل إليهم هذه القناة بالإعدادات الحالية',
  ],
  done: ['خودشان این کار را کرده‌اند', 'They have done it already', 'فعلوا ذلك من قبل'],
  unknown: ['یکی از متغیرها را ندارند', 'They have no value for a variable', 'لا قيمة لديهم لأحد المتغيرات'],
  late: ['روزِ پیام گذشته بود', 'The day of the message had passed', 'كان يوم الرسالة قد مضى'],
} as const satisfies Names;
export type WhyNot = keyof typeof whyNotNames;

/** Each group needs so many people, and so many of them who reached the goal and who did not, before chance can be told apart. */
export const fewestToJudge = 30;
export const fewestReached = 5;

/**
 * The threshold is read from fewestToJudge, so the sentence follows when that number changes.
 */
export const tooFewAlone = (count: number): TextTriple => [
  `در گروه مقایسه فقط ${count} نفر می‌مانند؛ برای نتیجه دست‌کم ${fewestToJudge} نفر لازم است.`,
  `Only ${count} people stay as control; a result needs at least ${fewestToJudge}.`,
  `يبقى ${count} أشخاص فقط للمقارنة؛ تحتاج النتيجة إلى ${fewestToJudge} على الأقل.`,
];

/** What is missing for a verdict. */
export type CampaignDoubt = '' | 'message' | 'control' | 'days' | 'people' | 'reached';

export const statusNames: Names<CampaignStatus> = {
  draft: ['پیش‌نویس', 'Draft', 'مسودة'],
  active: ['فعال', 'Active', 'نشطة'],
  paused: ['متوقف', 'Paused', 'متوقفة'],
  done: ['پایان‌یافته', 'Done', 'منتهية'],
};

/** One that nobody named is called by its key. */
export const campaignName = (names: Names, key: string): TextTriple => memberOf(names, key) ?? [key, key, key];

/** What the office can make of a campaign. */
export const nextStatuses: Readonly<Record<CampaignStatus, readonly CampaignStatus[]>> = {
  draft: ['active'],
  active: ['paused', 'done'],
  paused: ['active', 'done'],
  done: [],
};

/**
 * An active campaign has to be paused before it can be edited; one that is done has no next status
 * and stays closed for good.
 */
export const isEditable = ({ status }: Pick<Campaign, 'status'>): boolean => status === 'draft' || status === 'paused';

/** They stand for something of each person. */
export const placeholders = ['{name}', '{goldPrice}', '{rewardVarnucoin}'] as const;
/**
 * Derived from the list, so a placeholder added there is known at once to this type and to
 * hasUnknownPlaceholder.
 */
export type Placeholder = (typeof placeholders)[number];

/**
 * Matches a pair of braces with none inside, even an empty pair; of "{{name}}" it finds "{name}".
 * The global flag makes match return all finds and replace change all of them. Both start at the
 * beginning of the text, whereas test or exec would carry a position from one call to the next.
 */
const anyPlaceholder = /\{[^{}]*\}/g;

/**
 * The spelling has to be exact: "{Name}" and "{ name }" are unknown. A single brace without its
 * partner is not found and passes as plain text.
 */
const hasUnknownPlaceholder = (text: string): boolean =>
  (text.match(anyPlaceholder) ?? []).some((found) => !placeholders.some((known) => known === found));

/** Undefined where nothing is known of somebody that the text speaks of. */
export function filledIn(text: string, values: Readonly<Partial<Record<Placeholder, string>>>): string | undefined {
  // The cast checks nothing. A placeholder outside the list simply has no value, and the next line
  // then gives up on the text.
  const found = (text.match(anyPlaceholder) ?? []) as Placeholder[];
  // An empty value counts as missing too. One gap drops the whole text, so nobody reads a sentence
  // with a hole in it.
  if (found.some((placeholder) => !values[placeholder])) return;
  // A function is used because replace would read signs such as "$&" in a plain replacement string
  // as patterns; this way a value goes in as it is. The check above guarantees that each value
  // exists.
  return text.replace(anyPlaceholder, (placeholder) => values[placeholder as Placeholder]!);
}

export const mostSteps = 10;
/**
 * The sentence for offsetRange has this number written into it in three languages, so both must
 * change together.
 */
export const lastStepDay = 90;
export const longestWithin = 90;
export const largestHoldout = 50;
const mostReward = 1_000_000;
/**
 * This limit and the one for the body are also written out in the sentences of stepErrors.
 */
const longestTitle = 120;
const longestBody = 500;

export const stepErrors: Readonly<Record<CampaignStepError, TextTriple>> = {
  offsetRange: ['روز باید بین ۰ تا ۹۰ باشد.', 'The day must be between 0 and 90.', 'يجب أن يكون اليوم بين ٠ و٩٠.'],
  offsetOrder: [
    'روز هر مرحله باید بعد از مرحله‌ی قبل باشد.',
    'Each step’s day must come after the step before.',
    'يجب أن يأتي يوم كل خطوة بعد الخطوة السابقة.',
  ],
  title: [
    'عنوان پیام لازم است، تا ۱۲۰ نویسه.',
    'The message needs a title, up to 120 characters.',
    'تحتاج الرسالة إلى عنوان، حتى 120 حرفًا.',
  ],
  body: [
    'متن پیام لازم است، تا ۵۰۰ نویسه.',
    'The message needs a text, up to 500 characters.',
    'تحتاج الرسالة إلى نص، حتى 500 حرف.',
  ],
  route: [
    'مسیر یا خالی است یا با ‎/app/‎ شروع می‌شود.',
    'The route is either empty or begins with /app/.',
    'المسار إما فارغ أو يبدأ بـ ‎/app/‎.',
  ],
  variable: [
    'فقط متغیرهایی را که دکمه دارند می‌شود نوشت.',
    'Only the variables on the buttons can be used.',
    'لا يمكن استخدام سوى المتغيرات الموجودة على الأزرار.',
  ],
};

/** The first thing that is wrong with a step. */
export function stepErrorOf(step: CampaignStep, before: CampaignStep | undefined): CampaignStepError | undefined {
  // The checks run in a fixed order and the first that fails decides, so a step with a bad day and
  // no title reports only the day.
  const { offsetDays } = step;
  // Spaces at the ends neither fill an empty field nor count towards its length.
  const [title, body, route] = [step.title.trim(), step.body.trim(), step.route.trim()];
  if (offsetDays < 0 || offsetDays > lastStepDay) return 'offsetRange';
  // Days must strictly rise: after a step on day 3 the next may fall on day 4 but not on day 3
  // again. The first step has nothing before it and may fall on day 0.
  if (before && offsetDays <= before.offsetDays) return 'offsetOrder';
  // The length is that of the text as written, with "{name}" counting as six characters whatever
  // name replaces it later.
  if (!title || title.length > longestTitle) return 'title';
  if (!body || body.length > longestBody) return 'body';
  if (route && !route.startsWith('/app/')) return 'route';
  // Only the title and the body are searched for placeholders, not the route.
  return [title, body].some(hasUnknownPlaceholder) ? 'variable' : undefined;
}

/** What keeps the two dates from holding together. */
export function scheduleErrorOf({ kind, startAt, endAt }: Pick<Campaign, 'kind' | 'startAt' | 'endAt'>) {
  // Only a one-off campaign needs a start; an automatic one may leave both dates empty.
  if (kind === 'manual' && !startAt) {
    return [
      'کمپین یک‌باره تاریخ شروع می‌خواهد.',
      'A one-off campaign needs a start date.',
      'تحتاج الحملة لمرة واحدة إلى تاريخ بداية.',
    ] satisfies TextTriple;
  }
  // With either date missing there is nothing to compare. Otherwise whole days count, so an end
  // some hours after the start on the same day is refused.
  if (!startAt || !endAt || dayNumber(new Date(endAt)) > dayNumber(new Date(startAt))) return;
  return [
    'پایان باید بعد از شروع باشد.',
    'The end must come after the start.',
    'يجب أن تأتي النهاية بعد البداية.',
  ] satisfies TextTriple;
}

export const isRewardPossible = (coins: number): boolean => coins >= 0 && coins <= mostReward;

/**
 * Both ends belong to the range: a holdout of 50 passes, 51 does not.
 */
const isIn = (value: number, least: number, most: number) => value >= least && value <= most;

const incomplete: TextTriple = ['کمپین هنوز کامل نیست.', 'The campaign isn’t complete yet.', 'الحملة غير مكتملة بعد.'];

/** Why a campaign cannot be saved. */
export function campaignProblem(campaign: Campaign): TextTriple | undefined {
  const { title, segment, steps, holdoutPct, goal, rewardVarnucoin, sendHour } = campaign;
  // The group and the goal are plain strings to the compiler, so their names are looked up here.
  const isComplete =
    title.trim() !== '' &&
    memberOf(segmentNames, segment) !== undefined &&
    memberOf(goalNames, goal.event) !== undefined &&
    isIn(steps.length, 1, mostSteps) &&
    isIn(holdoutPct, 0, largestHoldout) &&
    isIn(goal.withinDays, 1, longestWithin) &&
    isIn(sendHour, 0, 23) &&
    isRewardPossible(rewardVarnucoin);
  // This has to come before the goal is judged, because goalsFor answers with active_day even for
  // a group that does not exist.
  if (!isComplete) return incomplete;
  if (!goalsFor(segment).includes(goal.event)) return goalIsBehind;
  // For the first step the index is -1, which gives undefined and so no step before it. With days
  // 0, 3 and 3 the third step yields offsetOrder.
  const wrong = steps.map((step, place) => stepErrorOf(step, steps[place - 1])).find((error) => error !== undefined);
  // The dates are judged once no step is wrong; undefined from there means that the campaign can
  // be saved.
  return wrong ? stepErrors[wrong] : scheduleErrorOf(campaign);
}
