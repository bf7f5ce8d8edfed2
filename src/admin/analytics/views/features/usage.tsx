// The records that people make, the money in them, and on how many days people came.

import { Button } from 'react-aria-components/Button';
import { inSentence } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { Amount } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { Note } from '../../../common/index.ts';
import { figureText } from '../../logic/figure-text.ts';
import { dayText, type Period } from '../../logic/period.ts';
import type { Activity } from '../../logic/reports.ts';
import { reportOf } from '../../store/reports.ts';
import { Block } from '../block.tsx';
import { type ComparedFigure, type MetricLine, MetricTiles, showFigure, useWriting } from '../figures.tsx';

/**
 * One 'activity' report feeds all three parts, so they appear together and speak of the same days.
 * Only the money part has a second form: without moneyCoverageFrom its place is taken by a note,
 * while the tiles and the depth card are drawn as usual.
 */
export function UsageBlock({ period }: { period: Period }) {
  const t = useTexts();
  return (
    <Block
      detail={t(
        'چقدر واقعاً در برنامه کار انجام می‌شود، نه چند نفر ثبت‌نام کرده‌اند',
        'How much is actually being done in the app, not how many signed up',
        'كم يُنجز فعلًا داخل التطبيق، لا كم عدد المسجلين',
      )}
      report={reportOf('activity', period)}
      title={t('حجم فعالیت', 'Usage volume', 'حجم الاستخدام')}
    >
      {(activity) => (
        <div className="flex flex-col gap-12">
          {activity.moneyCoverageFrom ? <MoneyCard activity={activity} /> : <MoneyMissing />}
          <UsageTiles activity={activity} />
          <DepthCard depth={activity.depth} />
        </div>
      )}
    </Block>
  );
}

/**
 * Chosen by the missing coverage date, not by the amounts. Once money is being counted, a total of
 * 0 is a real result and MoneyCard shows it. For that reason this note takes no figures at all.
 */
const MoneyMissing = () => {
  const t = useTexts();
  return (
    <Note
      icon="schedule"
      title={t('آمار مالی هنوز جمع نشده', 'Money data is not collected yet', 'لم تُجمع البيانات المالية بعد')}
      tone="info"
    >
      {t(
        'تا آن وقت عددی نشان داده نمی‌شود: «۰ تومان» یعنی کسی چیزی ثبت نکرده، در حالی که هنوز نشمرده‌ایم.',
        'Until then no number is shown — “0” would mean nobody recorded anything, when the truth is we have not counted yet.',
        'حتى ذلك الحين لا يُعرض رقم: «٠» تعني أن أحدًا لم يسجّل شيئًا، والحقيقة أننا لم نعدّ بعد.',
      )}
    </Note>
  );
};

/**
 * Shows income and expense as two buttons, then the course of the series and a line of notes on
 * what was left out. UsageBlock draws it only when moneyCoverageFrom is set. The change badges
 * also need window.sufficient; the amounts themselves do not.
 */
function MoneyCard({ activity }: { activity: Activity }) {
  const writing = useWriting();
  const { t, language } = writing;
  const colors = useColors();
  // Income, expense and transactions are metrics with a value inside, whereas foreignSkipped is a
  // bare number. The window serves both the badges and the explanation opened by a press.
  const { incomeRial, expenseRial, series, transactions, foreignSkipped, moneyCoverageFrom, window } = activity;
  // Each entry joins a figure with its arrow and its colour class. The written type keeps the
  // icons as the two allowed names; without it they would widen to string. The arrow is also the
  // React key below, so a third flow would need an arrow of its own or another key. The button
  // shows its title and amount from the same figure object that it hands to showFigure, so the
  // explanation always belongs to the number pressed.
  const flows: readonly (readonly [ComparedFigure, icon: 'arrow_upward' | 'arrow_downward', look: string])[] = [
    [
      {
        title: ['درآمد', 'Income', 'الدخل'],
        explanation: [
          'جمع تراکنش‌های درآمدی که کاربران در این بازه ثبت کرده‌اند. این دفتر خودشان است، نه درآمد وارنو. انتقال بین حساب‌های خود کاربر و ردیف‌های بیرون از گزارش شمرده نشده‌اند.',
          'The sum of income transactions users recorded in this period. This is their own ledger, not Varnu’s revenue. Transfers between a user’s own accounts and report-excluded rows are not counted.',
          'مجموع معاملات الدخل التي سجّلها المستخدمون في هذه الفترة. هذا دفترهم الخاص، لا إيراد وارنو.',
        ],
        metric: incomeRial,
        kind: 'money',
      },
      'arrow_upward',
      'text-success',
    ],
    [
      {
        title: ['هزینه', 'Expense', 'المصروف'],
        explanation: [
          'جمع تراکنش‌های هزینه‌ای که کاربران در این بازه ثبت کرده‌اند. انتقال بین حساب‌های خودشان کنار گذاشته شده؛ وگرنه یک جابه‌جایی هم درآمد شمرده می‌شد و هم هزینه.',
          'The sum of expense transactions users recorded in this period. Transfers between their own accounts are excluded — otherwise one move would count as both income and expense.',
          'مجموع معاملات المصروف التي سجّلها المستخدمون في هذه الفترة، دون التحويلات بين حساباتهم.',
        ],
        metric: expenseRial,
        kind: 'money',
      },
      'arrow_downward',
      'text-danger',
    ],
  ];
  // Both numbers are formatted in one pass, and the order of the array must match the names on the
  // left. Since map also passes the index, a second parameter of inSentence would receive 0 or 1
  // from here.
  const [count, foreign] = [transactions.value, foreignSkipped].map(inSentence);
  // UsageBlock has already checked the coverage date, but the check here keeps the card correct if
  // it is drawn from elsewhere: without a date, the note about it is left out.
  const since = moneyCoverageFrom && dayText(moneyCoverageFrom, language);
  // Entries that do not apply turn out falsy and are filtered away before joining, so no empty
  // bullet remains. With foreignSkipped at 0 and a coverage date, two notes are left with one
  // bullet between them. The note on transfers is unconditional, which keeps the line from ever
  // being empty.
  const notes = [
    t('انتقال بین حساب‌ها شمرده نشده', 'transfers between accounts excluded', 'التحويلات بين الحسابات مستبعدة'),
    foreignSkipped > 0 &&
      t(
        `${foreign} تراکنش با ارز خارجی بدون نرخ کنار گذاشته شد`,
        `${foreign} foreign-currency transactions without a rate excluded`,
        `استُبعدت ${foreign} معاملات بعملة أجنبية بلا سعر`,
      ),
    since && t(`آمار مالی از ${since}`, `money data from ${since}`, `البيانات المالية من ${since}`),
  ];
  // The sparkline needs at least two points, and the sentence with the number of transactions
  // shares that condition. A series of one point therefore hides both, while the amounts and the
  // notes stay.
  return (
    <AppCard variant="soft">
      <h3 className="flex items-center gap-6 pb-10 text-body font-bold">
        <Icon className="text-success" name="account_balance_wallet" size={18} />
        {t(
          'پولی که کاربران در وارنو ثبت کرده‌اند',
          'Money users recorded in Varnu',
          'الأموال التي سجلها المستخدمون في وارنو',
        )}
      </h3>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(9rem,1fr))] gap-12">
        {flows.map(([figure, icon, look]) => (
          <Button
            className="rounded-8 text-start transition-colors data-pressed:bg-surface-muted"
            key={icon}
            onPress={() => showFigure(figure, window)}
          >
            <span className="flex items-center gap-4 text-caption text-text-secondary">
              <Icon className={look} name={icon} size={14} />
              {t(...figure.title)}
            </span>
            <Amount
              className={`text-title-medium font-black ${look}`}
              text={figureText('money', figure.metric.value, writing)}
              wraps
            />
            {window.sufficient && (
              <span className="block">
                <DeltaBadge compact percent={figure.metric.deltaPct} value={figure.metric.value} />
              </span>
            )}
          </Button>
        ))}
      </div>
      {series.length > 1 && (
        <div className="pt-12">
          <Sparkline height={40} lineColor={colors.success} values={series.map(({ value }) => value)} />
          <p className="pt-4 text-caption text-text-secondary">
            {t(
              `${count} تراکنش در این بازه ثبت شده`,
              `${count} transactions recorded in this period`,
              `سُجلت ${count} معاملات في هذه الفترة`,
            )}
          </p>
        </div>
      )}
      <p className="pt-8 text-label-small text-text-muted">{notes.filter(Boolean).join(' • ')}</p>
    </AppCard>
  );
}

/**
 * Describes four figures of the report as data and leaves the drawing to MetricTiles. A further
 * tile takes only another entry in the list, provided the report carries a metric for it.
 */
function UsageTiles({ activity }: { activity: Activity }) {
  const t = useTexts();
  const { recordsCreated, recordsPerActiveUser, powerUsers, writes, window } = activity;
  // Title and explanation are passed as three wordings, but the caption is already translated by
  // t. That is why the list is built during rendering and not kept as a constant outside. Records
  // per active user is of kind 'average', because it is a quotient and may have a fraction; the
  // other three are counts.
  const lines: readonly MetricLine[] = [
    {
      title: ['رکورد ساخته شد', 'Records were created', 'سجلات أُنشئت'],
      explanation: [
        'هر چیزی که کاربران در این بازه در همه‌ی بخش‌ها ساخته‌اند: تراکنش، بودجه، قسط، چک، دارایی و بقیه.',
        'Everything users created across all modules in this period — transactions, budgets, installments, cheques, assets and the rest.',
        'كل ما أنشأه المستخدمون في جميع الأقسام خلال هذه الفترة.',
      ],
      metric: recordsCreated,
      kind: 'count',
      icon: 'apps',
      tone: 'success',
      caption: t('در همه‌ی بخش‌ها', 'across every module', 'في كل الأقسام'),
    },
    {
      title: ['رکورد به‌ازای هر فعال', 'Records per active user', 'سجلات لكل مستخدم نشط'],
      explanation: [
        'رکوردهای ساخته‌شده، تقسیم بر کاربران فعال. وقتی تعداد کاربران بالا می‌رود و این ثابت می‌ماند، تازه‌واردها کاری نمی‌کنند.',
        'Records created divided by active users. When user count rises while this stays flat, the newcomers are not doing anything.',
        'السجلات المنشأة مقسومة على المستخدمين النشطين. إذا زاد العدد وبقي هذا ثابتًا، فالجدد لا يفعلون شيئًا.',
      ],
      metric: recordsPerActiveUser,
      kind: 'average',
      icon: 'stacked_line_chart',
      tone: 'success',
      caption: t('عمق استفاده، نه تعداد نفرات', 'depth of use, not head count', 'عمق الاستخدام لا عدد الأشخاص'),
    },
    {
      title: ['کاربر پروپاقرص', 'Power users', 'مستخدمون مكثفون'],
      explanation: [
        'کاربرانی که دست‌کم در نیمی از روزهای این بازه فعال بوده‌اند. این‌ها هسته‌ی واقعی محصول‌اند.',
        'Users active on at least half the days in this period. These are the product’s real core.',
        'المستخدمون النشطون في نصف أيام الفترة على الأقل. هؤلاء نواة المنتج الحقيقية.',
      ],
      metric: powerUsers,
      kind: 'count',
      icon: 'bolt',
      tone: 'success',
      caption: t('دست‌کم نیمی از روزها فعال', 'active on at least half the days', 'نشطون في نصف الأيام على الأقل'),
    },
    {
      title: ['عملیات ثبت', 'Write operations', 'عمليات الكتابة'],
      explanation: [
        'درخواست‌هایی که فقط خواندن نبودند. «برنامه را باز کرد» و «واقعاً چیزی ثبت کرد» دو پرسش جدا هستند.',
        'Requests that were not read-only. “Opened the app” and “actually recorded something” are different questions, and a raw request count cannot separate them.',
        'الطلبات التي لم تكن للقراءة فقط. «فتح التطبيق» و«سجّل شيئًا فعلًا» سؤالان مختلفان.',
      ],
      metric: writes,
      kind: 'count',
      icon: 'edit_note',
      tone: 'success',
      caption: t('درخواست‌هایی که چیزی را عوض کردند', 'requests that changed something', 'طلبات غيّرت شيئًا'),
    },
  ];
  // The window goes along with the lines, since a change in a metric means something only against
  // the span it was measured on.
  return <MetricTiles lines={lines} window={window} />;
}

/**
 * Wording for the groups of active days, found by the key the report uses. The keys have to match
 * those character for character. As the type accepts any string, the compiler does not notice a
 * group without wording; DepthCard then shows the bare key.
 */
const depths: Readonly<Record<string, TextTriple>> = {
  '1': ['فقط یک روز', 'Just one day', 'يوم واحد فقط'],
  '2-3': ['۲ تا ۳ روز', '2–3 days', '٢–٣ أيام'],
  '4-7': ['۴ تا ۷ روز', '4–7 days', '٤–٧ أيام'],
  '8-14': ['۸ تا ۱۴ روز', '8–14 days', '٨–١٤ يومًا'],
  '15+': ['۱۵ روز و بیشتر', '15 days or more', '١٥ يومًا فأكثر'],
};

/**
 * Turns the number of people in each group into a share of everyone active. Rows keep the order of
 * the report, as nothing is sorted here, and the closing text counts on that order: it calls the
 * first row those who have not stayed yet and the lower ones the core.
 */
function DepthCard({ depth }: { depth: Activity['depth'] }) {
  const writing = useWriting();
  const { t } = writing;
  // The base of all shares is the sum over the groups. With 6, 3 and 1 people the total is 10, so
  // the bars get 0.6, 0.3 and 0.1 and the texts 60, 30 and 10 percent.
  const total = depth.reduce((sum, { users }) => sum + users, 0);
  // Covers an empty list as well as groups that all hold 0, since the sum starts at 0. It must
  // come before the bars, where 0 / 0 would give NaN as the fraction.
  if (total === 0) {
    return (
      <EmptyNotice
        message={t(
          'وقتی فعالیتی ثبت شود، توزیع عمق استفاده اینجا می‌آید.',
          'Once activity is recorded, the depth distribution appears here.',
          'عند تسجيل نشاط يظهر توزيع العمق هنا.',
        )}
        title={t('در این بازه کسی فعال نبود', 'Nobody was active in this period', 'لم ينشط أحد في هذه الفترة')}
      />
    );
  }
  // The bar takes a fraction from 0 to 1, the text the same share times 100. Key '1' is drawn in
  // neutral and the other groups in the success colour, so a change to that key must be made here
  // too. Object.hasOwn looks only at the entries of depths itself, so a key that happens to equal
  // an inherited property name still falls back to the plain key.
  return (
    <TitledCard
      subtitle={t(
        'یک عدد «کاربر فعال» کسی را که یک بار آمده با کسی که هر روز می‌آید یکی می‌شمارد',
        'A single “active users” number counts a one-time visitor and a daily user the same',
        'رقم «المستخدمون النشطون» وحده يساوي بين زائر لمرة واحدة ومستخدم يومي',
      )}
      title={t('چند روز آمدند؟', 'How many days did they come?', 'كم يومًا أتوا؟')}
    >
      <div className="flex flex-col gap-10">
        {depth.map(({ key, users }) => (
          <RankedBarRow
            barColor={colorOf(key === '1' ? 'neutral' : 'success')}
            fraction={users / total}
            key={key}
            title={Object.hasOwn(depths, key) ? t(...depths[key]!) : key}
            valueText={`${figureText('count', users, writing)} (${figureText('percent', (users / total) * 100, writing)})`}
          />
        ))}
      </div>
      <p className="pt-10 text-label-small text-text-muted">
        {t(
          'ردیف‌های پایینی هسته‌ی واقعی محصول‌اند؛ ردیف اول کسانی‌اند که هنوز نمانده‌اند.',
          'The lower rows are the product’s real core; the first one is the people who have not stayed yet.',
          'الصفوف السفلى هي نواة المنتج الحقيقية؛ والصف الأول من لم يبقوا بعد.',
        )}
      </p>
    </TitledCard>
  );
}
