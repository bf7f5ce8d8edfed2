// The reports that are at hand as one table: each figure with the one before it, and how it changed.
import { localizedDigits, withSign } from '#core/model/format.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { categoryNames } from '#core/model/support/ticket.ts';
import type { ExportTable } from '#features/export/index.ts';
import { areaOf } from './areas.ts';
import { type FigureKind, figureText, type Writing } from './figure-text.ts';
import { daysText, earlierTitle, exactDay, type Period } from './period.ts';
import { planName } from './plans.ts';
import type { Activity, Features, Funnel, Lifecycle, Metric, Overview, Referral, Revenue, Support } from './reports.ts';
import { stepName } from './steps.ts';

/**
 * Only the overview is needed to make a table. Any other report that is absent gives no rows at
 * all, so the table never shows zeros for something that was not loaded.
 */
export interface ReportsAtHand {
  /**
   * Also supplies the window, from which the subtitle takes its last day and the column of earlier
   * figures its title.
   */
  readonly overview: Overview;
  /**
   * The explicit undefined lets a caller pass on a report that has not come yet without leaving
   * out the key, even under exactOptionalPropertyTypes.
   */
  readonly features?: Features | undefined;
  readonly funnel?: Funnel | undefined;
  readonly revenue?: Revenue | undefined;
  /**
   * Its movements have an earlier figure to stand beside; its states, such as at risk or dormant,
   * are single counts without one.
   */
  readonly lifecycle?: Lifecycle | undefined;
  readonly activity?: Activity | undefined;
  readonly support?: Support | undefined;
  readonly referral?: Referral | undefined;
}

/**
 * Four cells: name, this period, the earlier one, change. The section is put in front only at the
 * very end, which makes the five that the columns expect.
 */
type Row = readonly string[];
/**
 * The name is still in all languages, and the kind picks the writer for both the figure and the
 * one before it.
 */
type Line = readonly [name: TextTriple, metric: Metric, kind: FigureKind];

/** Where there is nothing to compare with. */
const none = '-';

/**
 * Collects the rows of each section first and joins them into one flat list at the end. All
 * figures become text here, through the given writing, so amounts that are hidden on screen are
 * covered in the file too.
 */
export function exportTableOf(reports: ReportsAtHand, period: Period, writing: Writing): ExportTable {
  const { t, language } = writing;
  const changeOf = ({ value, deltaPct }: Metric) => {
    // Without a percentage there are two cases: a value of 3 reads New, a value of 0 has no change
    // to tell and gets the dash.
    if (deltaPct === null) return value > 0 ? t('جدید', 'New', 'جديد') : none;
    // A change of exactly 0 takes the plus sign.
    const text = `${deltaPct < 0 ? '-' : '+'}${figureText('percent', deltaPct, writing)}`;
    return language === 'en' ? text : withSign(text);
  };
  // Both figures go through the same kind, so they are written alike and can be compared at a
  // glance.
  const compared = (name: string, metric: Metric, kind: FigureKind): Row => [
    name,
    figureText(kind, metric.value, writing),
    figureText(kind, metric.previous, writing),
    changeOf(metric),
  ];
  // Names are translated only here, which lets the sections below be written as plain data.
  const lines = (...all: readonly Line[]) => all.map(([name, metric, kind]) => compared(t(...name), metric, kind));
  // For a figure without an earlier one. The dashes keep its row as long as the others and cannot
  // be taken for a zero.
  const single = (name: string, text: string): Row => [name, text, none, none];
  const count = (value: number) => figureText('count', value, writing);

  const { overview, features, funnel, revenue, lifecycle, activity, support, referral } = reports;
  // Words that several rows share. The third is a row of its own under revenue and also follows
  // the name of each plan there.
  const [users, records, live] = [
    t('کاربر', 'users', 'مستخدم'),
    t('رکورد', 'records', 'سجل'),
    t('اشتراک فعال است', 'Subscriptions are live', 'اشتراكات نشطة'),
  ];

  // The order here is the order in the file. A section whose list is empty leaves no trace, since
  // its title is only ever written in front of a row.
  const parts: readonly (readonly [section: string, rows: readonly Row[]])[] = [
    [
      t('نبض', 'Pulse', 'نبض'),
      lines(
        [['کل کاربران', 'Total users', 'إجمالي المستخدمين'], overview.totalUsers, 'count'],
        [['کاربران جدید', 'New users', 'مستخدمون جدد'], overview.newUsers, 'count'],
        [['کاربران فعال', 'Active users', 'مستخدمون نشطون'], overview.activeUsers, 'count'],
        [['ماندگاری', 'Retention', 'البقاء'], overview.retention, 'percent'],
        [['چسبندگی', 'Stickiness', 'الالتصاق'], overview.stickiness, 'percent'],
        [['فعال‌سازی', 'Activation', 'التفعيل'], overview.activationRate, 'percent'],
      ),
    ],
    [
      t('کدام بخش‌ها رشد کرده‌اند', 'Which areas grew', 'أي الأقسام نمت'),
      (features?.features ?? []).flatMap((area) => {
        // An area without a description is called by its key, so it still gets its two rows.
        const name = t(...areaOf(area.feature).name);
        // Each area gives two rows, one for the people and one for what they recorded, such as
        // Budgets — users and Budgets — records.
        return [
          compared(`${name} — ${users}`, area.users, 'count'),
          compared(`${name} — ${records}`, area.rows, 'count'),
        ];
      }),
    ],
    [
      t('از ثبت‌نام تا استفاده', 'From signup to use', 'من التسجيل إلى الاستخدام'),
      (funnel?.steps ?? []).map(({ key, count: people, pct }) =>
        single(stepName(key, t), `${count(people)} (${figureText('percent', pct, writing)})`),
      ),
    ],
    [
      t('درآمد', 'Revenue', 'الإيرادات'),
      revenue
        ? [
            ...lines(
              [
                ['در این بازه دریافت شد', 'Collected this period', 'تم التحصيل هذه الفترة'],
                revenue.revenueRial,
                'money',
              ],
              [['پرداخت‌کننده', 'Payers', 'الدافعون'], revenue.payingUsers, 'count'],
              [['به‌ازای هر فعال', 'Per active user', 'لكل مستخدم نشط'], revenue.arpuRial, 'money'],
              [['به‌ازای هر پرداخت‌کننده', 'Per paying user', 'لكل مستخدم دافع'], revenue.arppuRial, 'money'],
            ),
            compared(live, revenue.activeSubs, 'count'),
            ...lines(
              [['اشتراک تازه شروع شد', 'New subscriptions started', 'اشتراكات جديدة بدأت'], revenue.newSubs, 'count'],
              [['تمدید شد', 'Were renewals', 'كانت تجديدات'], revenue.renewals, 'count'],
              [['منقضی شد', 'Lapsed', 'انتهت'], revenue.expired, 'count'],
              [
                ['از کاربران اشتراک دارند', 'Of users hold a subscription', 'من المستخدمين لديهم اشتراك'],
                revenue.paidSharePct,
                'percent',
              ],
            ),
            ...revenue.plans.map((plan) => compared(`${planName(plan)} — ${live}`, plan.activeUsers, 'count')),
          ]
        : [],
    ],
    [
      t('حسابداری رشد', 'Growth accounting', 'محاسبة النمو'),
      lifecycle
        ? [
            ...lines(
              [['تازه', 'New', 'جديد'], lifecycle.newUsers, 'count'],
              [['برگشته', 'Returning', 'عائد'], lifecycle.returning, 'count'],
              [['احیاشده', 'Resurrected', 'مستعاد'], lifecycle.resurrected, 'count'],
              [['ریخته', 'Churned', 'مفقود'], lifecycle.churned, 'count'],
              [['تغییر خالص فعال‌ها', 'Net change in actives', 'صافي التغير في النشطين'], lifecycle.netChange, 'change'],
            ),
            single(t('فعال', 'Active', 'نشط'), count(lifecycle.activeNow)),
            single(t('در خطر', 'At risk', 'معرض للخطر'), count(lifecycle.atRisk)),
            single(t('خوابیده', 'Dormant', 'خامل'), count(lifecycle.dormant)),
            single(t('از دست رفته', 'Lost', 'مفقود'), count(lifecycle.lost)),
            single(t('هرگز استفاده نکرده', 'Never used', 'لم يستخدم أبدًا'), count(lifecycle.neverUsed)),
          ]
        : [],
    ],
    [
      t('حجم فعالیت', 'Usage volume', 'حجم الاستخدام'),
      activity
        ? lines(
            ...(activity.moneyCoverageFrom
              ? ([
                  [['درآمد', 'Income', 'الدخل'], activity.incomeRial, 'money'],
                  [['هزینه', 'Expense', 'المصروف'], activity.expenseRial, 'money'],
                  [['تراکنش ثبت‌شده', 'Transactions recorded', 'معاملات مسجلة'], activity.transactions, 'count'],
                ] satisfies readonly Line[])
              : []),
            [['رکورد ساخته شد', 'Records were created', 'سجلات أُنشئت'], activity.recordsCreated, 'count'],
            [
              ['رکورد به‌ازای هر فعال', 'Records per active user', 'سجلات لكل مستخدم نشط'],
              activity.recordsPerActiveUser,
              'average',
            ],
            [['کاربر پروپاقرص', 'Power users', 'مستخدمون مكثفون'], activity.powerUsers, 'count'],
            [['عملیات ثبت', 'Write operations', 'عمليات الكتابة'], activity.writes, 'count'],
          )
        : [],
    ],
    [
      t('پشتیبانی', 'Support', 'الدعم'),
      support
        ? [
            ...lines(
              [['تیکت باز شد', 'Tickets were opened', 'تذاكر فُتحت'], support.opened, 'count'],
              [['تیکت بسته شد', 'Tickets were closed', 'تذاكر أُغلقت'], support.closed, 'count'],
            ),
            single(t('تیکت در صف', 'Tickets in the queue', 'تذاكر في الانتظار'), count(support.backlog)),
            single(t('تا اولین پاسخ', 'To first reply', 'حتى أول رد'), firstReply(support, writing)),
            ...support.categories.map(({ key, count: tickets }) => {
              // A category without a known name is shown by its key, so its tickets are not lost
              // from the table.
              const name = memberOf<TextTriple>(categoryNames, key);
              return compared(name ? t(...name) : key, tickets, 'count');
            }),
          ]
        : [],
    ],
    [
      t('دعوت از دوستان', 'Referrals', 'دعوة الأصدقاء'),
      referral
        ? lines(
            [['دعوت ثبت شد', 'Invites attributed', 'دعوات مسجلة'], referral.invited, 'count'],
            [['دعوت تأیید شد', 'Invites qualified', 'دعوات مؤهلة'], referral.qualified, 'count'],
            [['نفر کسی را آوردند', 'People brought someone in', 'أشخاص جلبوا آخرين'], referral.activeInviters, 'count'],
            [['هزینه‌ی برنامه‌ی معرفی', 'Referral programme cost', 'تكلفة برنامج الإحالة'], referral.rewardRial, 'money'],
          )
        : [],
    ],
  ];
  // The window tells which days were really counted and compared, where the period tells what was
  // asked for.
  const { window } = overview;
  // The last day comes from the window where it has one and otherwise from the period. The first
  // day is the one asked for.
  const days = daysText(period.from, window.to ?? period.to, t, language, exactDay);
  // The days are put into the subtitle as text, so its digits are turned into those of the
  // language afterwards, over the whole line. Each row gets its section in front, which lets the
  // file be sorted or filtered without losing where a figure belongs.
  return {
    title: t('گزارش‌های مدیریتی', 'Management reports', 'التقارير الإدارية'),
    subtitle: localizedDigits(t(`بازه: ${days}`, `Period: ${days}`, `الفترة: ${days}`), language),
    columns: [
      { title: t('بخش', 'Section', 'القسم'), width: 2 },
      { title: t('معیار', 'Metric', 'المقياس'), width: 3 },
      { title: t('این بازه', 'This period', 'هذه الفترة'), alignEnd: true },
      {
        title: `${t(...earlierTitle(window))} (${daysText(window.prevFrom, window.prevTo, t, language, exactDay)})`,
        alignEnd: true,
      },
      { title: t('تغییر', 'Change', 'التغيّر'), alignEnd: true },
    ],
    rows: parts.flatMap(([section, rows]) => rows.map((row) => [section, ...row])),
    footerLines: [],
    fileName: 'varnu-analytics',
  };
}

/** The usual time and the one that one in ten waited longer than belong together: both are of this period. */
function firstReply({ firstResponseP50Min, firstResponseP90Min }: Support, writing: Writing): string {
  const { t } = writing;
  // Both are written before the choice below, and a time that was not measured becomes a dash.
  const [usual, slow] = [firstResponseP50Min, firstResponseP90Min].map((time) => figureText('time', time, writing));
  // Without a usual time the cell is that dash alone, whatever the slow one is. With 12 and 95
  // minutes it reads 12 min, p90: 1 h and 35 min.
  return firstResponseP50Min === null
    ? usual!
    : t(`${usual}، صدک ۹۰: ${slow}`, `${usual}, p90: ${slow}`, `${usual}، المئين ٩٠: ${slow}`);
}
