// The change in active users, split into the four movements behind it, and where every user stands.
import { useState } from 'react';
import { inSentence, localizedDigits } from '#core/model/format.ts';
import { toJalali } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { StackedBarChart } from '#core/ui/charts/stacked-bar-chart.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { type ColorToken, colorOf, type ReadableColor } from '#core/ui/theme/palette.ts';
import { figureText } from '../../logic/figure-text.ts';
import { dateOf, dayText, type Period } from '../../logic/period.ts';
import type { Lifecycle, Movements } from '../../logic/reports.ts';
import { reportOf } from '../../store/reports.ts';
import { Block, WindowNote } from '../block.tsx';
import { explainFigure, Figure, type MetricLine, MetricTiles, useWriting } from '../figures.tsx';
import { JudgedFigure } from '../judged-figure.tsx';

/**
 * One lifecycle report feeds all the parts, so the ratio, the chart, the tiles and the states
 * speak of the same load of the data. The ratio and tiles read the report's totals, the chart its
 * buckets, and UserStates the five counts of where users stand now.
 */
export function ChurnBlock({ period }: { period: Period }) {
  const t = useTexts();
  return (
    <Block
      detail={t(
        'تغییر کاربران فعال، تجزیه‌شده به چهار حرکتی که آن را ساخته‌اند',
        'The change in active users, split into the four movements behind it',
        'التغير في المستخدمين النشطين، مقسّمًا إلى الحركات الأربع وراءه',
      )}
      report={reportOf('lifecycle', period)}
      title={t('چه کسانی رفتند، و کی؟', 'Who left, and when?', 'من غادر ومتى؟')}
    >
      {(lifecycle) => (
        <div className="flex flex-col gap-12">
          <WindowNote window={lifecycle.window} />
          <QuickRatio lifecycle={lifecycle} />
          <MovementChart buckets={lifecycle.buckets} />
          <MovementTiles lifecycle={lifecycle} />
          <UserStates lifecycle={lifecycle} />
        </div>
      )}
    </Block>
  );
}

/** From the bottom of a bar to its top. */
const movements: readonly (readonly [name: keyof Omit<Movements, 'day'>, color: ColorToken, label: TextTriple])[] = [
  ['new', 'success', ['تازه', 'New', 'جديد']],
  ['resurrected', 'info', ['احیاشده', 'Resurrected', 'مستعاد']],
  ['returning', 'neutral', ['برگشته', 'Returning', 'عائد']],
  ['churned', 'danger', ['ریخته', 'Churned', 'مفقود']],
];

/**
 * Takes the ratio ready-made from the report and only judges and explains it. The figure, its tone
 * and its sentence all branch on the same two tests, null first and then 1, so a change to a
 * threshold has to be made in both the tone and the sentence.
 */
function QuickRatio({ lifecycle }: { lifecycle: Lifecycle }) {
  const writing = useWriting();
  const { t } = writing;
  const { quickRatio, newUsers, resurrected, churned } = lifecycle;
  // Null has to be tested before the comparison: JavaScript treats null as 0 in null >= 1, so a
  // period without churn would otherwise be coloured as a warning. A ratio of 1.4 gives success,
  // 0.8 gives warning.
  const tone: ReadableColor = quickRatio === null ? 'textMuted' : quickRatio >= 1 ? 'success' : 'warning';
  const sentence =
    quickRatio === null
      ? t(
          'در این بازه کسی نریخته، پس نسبتی وجود ندارد.',
          'Nobody churned in this period, so there is no ratio.',
          'لم يُفقد أحد في هذه الفترة، فلا توجد نسبة.',
        )
      : quickRatio >= 1
        ? t(
            'بالای ۱ است: محصول با وجود ریزش خودش دارد رشد می‌کند.',
            'Above 1: the product grows despite its own churn.',
            'أعلى من ١: المنتج ينمو رغم الفقد.',
          )
        : t(
            'زیر ۱ است: ریزش از ورودی بیشتر است و پایه‌ی فعال آب می‌رود.',
            'Below 1: churn outpaces intake and the active base is shrinking.',
            'أقل من ١: الفقد يفوق التدفق وقاعدة النشطين تتقلص.',
          );
  const title = t('نسبت سریع رشد', 'Quick ratio', 'نسبة النمو السريعة');
  // The same text serves as the figure on the card and as the headline of its sheet, so the two
  // cannot differ.
  const text = figureText('ratio', quickRatio, writing);
  // Borrows the label from the movements table, so the sheet names a movement just as the legend
  // does. Pass only one of the four movement names: 'day' fits the type but has no entry, and the
  // assertion would fail on it.
  const nameOf = (name: keyof Movements) => t(...movements.find(([known]) => known === name)![2]);
  // Lists the three counts that the ratio is made of, so a reader can redo it: 30 new and 10
  // resurrected against 20 churned is 40 / 20 = 2. Returning users are left out, as they take no
  // part in the division. The note about the dash is added only for a null ratio.
  const explain = () =>
    explainFigure({
      title,
      headline: text,
      explanation: t(
        'مجموع کاربران تازه و احیاشده، تقسیم بر کاربران ریخته. بالای ۱ یعنی به‌ازای هر کاربری که می‌رود، بیش از یک نفر می‌آید.',
        'New plus resurrected users divided by churned users. Above 1 means more than one arrives for each one who leaves.',
        'الجدد والمستعادون مقسومين على المفقودين. أعلى من ١ يعني وصول أكثر من شخص مقابل كل مغادر.',
      ),
      rows: [
        [nameOf('new'), figureText('count', newUsers.value, writing)],
        [nameOf('resurrected'), figureText('count', resurrected.value, writing)],
        [nameOf('churned'), figureText('count', churned.value, writing)],
      ],
      note:
        quickRatio === null
          ? t(
              'وقتی هیچ‌کس نریخته باشد، تقسیم بر صفر معنا ندارد؛ «—» یعنی نامعلوم، نه صفر.',
              'With nobody churned there is nothing to divide by; “—” means unmeasurable, not zero.',
              'بلا فاقدين لا يوجد مقام للقسمة؛ «—» تعني غير قابل للقياس، لا صفر.',
            )
          : undefined,
    });
  return <JudgedFigure figure={text} icon="speed" onPress={explain} title={title} tone={tone} verdict={sentence} />;
}

/**
 * Draws one bar for each bucket and takes everything from the movements table. Segments and
 * palette are matched by position alone, so both must be mapped from that table in the same order;
 * the legend and BucketFacts follow it too. Reordering the table therefore changes all of them
 * together.
 */
function MovementChart({ buckets }: { buckets: readonly Movements[] }) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  // The index of the chosen bar, or null for none. Pressing the chosen bar again clears it. The
  // tooltip builder returns null, as the facts of the chosen bar appear under the chart instead.
  // The index is checked against buckets before use, since a new list may be shorter than the one
  // it was chosen in.
  const [selected, setSelected] = useState<number | null>(null);
  // True when each movement is 0 in each bucket, and also when there are no buckets at all,
  // because every holds for an empty array. Both cases show the notice in place of a chart without
  // bars. One churned user in one bucket is enough to draw the chart.
  const isEmpty = buckets.every((bucket) => movements.every(([name]) => bucket[name] === 0));
  if (isEmpty) {
    return (
      <EmptyNotice
        message={t(
          'وقتی کاربران شروع به استفاده کنند، ترکیب تازه، احیاشده، برگشته و ریخته اینجا دیده می‌شود.',
          'Once people start using the app, the new/returning/resurrected/churned mix appears here.',
          'عندما يبدأ الناس بالاستخدام، يظهر هنا مزيج الجديد والعائد والمستعاد والمفقود.',
        )}
        title={t(
          'در این بازه فعالیتی ثبت نشده',
          'No activity recorded in this period',
          'لم يُسجَّل أي نشاط في هذه الفترة',
        )}
      />
    );
  }
  // Hides the imported dayText inside this component, to give the short label that fits under a
  // bar: month and day of the Jalali calendar, two digits each and without the year. Month 3, day
  // 7 becomes 03/07, in the digits of the language. A missing day gives an empty label, so its bar
  // keeps its place.
  const dayText = (day: string | null) => {
    if (!day) return '';
    const { month, day: ofMonth } = toJalali(dateOf(day));
    return localizedDigits(`${String(month).padStart(2, '0')}/${String(ofMonth).padStart(2, '0')}`, language);
  };
  // Labels are thinned out as the bars grow in number. Up to 14 buckets the step is 2; beyond that
  // it is a sixth of the count, rounded up, so 30 buckets give a step of 5 and 90 give 15.
  return (
    <AppCard>
      <StackedBarChart
        items={buckets.map((bucket) => ({
          label: dayText(bucket.day),
          segments: movements.map(([name]) => bucket[name]),
        }))}
        label={t('تغییر کاربران فعال', 'Change in active users', 'التغير في المستخدمين النشطين')}
        labelStep={buckets.length <= 14 ? 2 : Math.ceil(buckets.length / 6)}
        onSelect={(index) => setSelected(index === selected ? null : index)}
        palette={movements.map(([, color]) => colors[color])}
        selectedIndex={selected}
        tooltipBuilder={() => null}
      />
      {selected !== null && buckets[selected] && <BucketFacts bucket={buckets[selected]} />}
      <ul className="flex flex-wrap gap-x-12 gap-y-4 pt-10 text-label-small text-text-secondary">
        {movements.map(([name, color, label]) => (
          <li className="flex items-center gap-5" key={name}>
            <span className="size-9 rounded-3" style={{ background: colorOf(color) }} />
            {t(...label)}
          </li>
        ))}
      </ul>
    </AppCard>
  );
}

/**
 * Spells out the bar chosen in MovementChart, with zeros included, so the four numbers stay in the
 * same places from bar to bar. Here dayText is the imported one, not the short form used under the
 * bars. The status role lets a screen reader announce the new numbers when another bar is chosen.
 */
function BucketFacts({ bucket }: { bucket: Movements }) {
  const writing = useWriting();
  const language = useLanguage();
  return (
    <p className="flex flex-wrap gap-x-12 gap-y-4 pt-10 text-caption" role="status">
      <bdi className="font-bold">{dayText(bucket.day, language)}</bdi>
      {movements.map(([name, , label]) => (
        <span key={name}>
          {writing.t(...label)} <Figure>{figureText('count', bucket[name], writing)}</Figure>
        </span>
      ))}
    </p>
  );
}

/**
 * Sets the totals of the period out as tiles. MetricTiles does the rest: the change beside each
 * value, and the sheet that opens with the explanation.
 */
function MovementTiles({ lifecycle }: { lifecycle: Lifecycle }) {
  const t = useTexts();
  const { newUsers, resurrected, churned, netChange, window } = lifecycle;
  const caption = t('در همین بازه', 'in this period', 'في هذه الفترة');
  // The first three are plain counts. The last is of kind 'change' because a net figure can fall
  // below zero: 12 new and 3 resurrected minus 20 churned is -5. Only the churned line sets
  // lowerIsBetter, as a rise there is bad news. Its title, like the others, is a triple and is
  // translated by MetricTiles, while the captions are translated here.
  const lines: readonly MetricLine[] = [
    {
      title: ['برای اولین بار فعال شدند', 'Became active for the first time', 'أصبحوا نشطين لأول مرة'],
      explanation: [
        'کاربرانی که در این دوره برای اولین بار در وارنو فعال شده‌اند.',
        'Users who were active in Varnu for the very first time during this period.',
        'مستخدمون كانوا نشطين في وارنو لأول مرة خلال هذه الفترة.',
      ],
      metric: newUsers,
      kind: 'count',
      icon: 'person_add',
      tone: 'success',
      caption,
    },
    {
      title: ['بعد از مدتی برگشتند', 'Came back after a gap', 'عادوا بعد انقطاع'],
      explanation: [
        'کاربرانی که قبلاً فعال بوده‌اند، در دوره‌ی قبل غایب بودند، و در این دوره برگشته‌اند.',
        'Users who were active before, absent in the previous period, and came back in this one.',
        'مستخدمون كانوا نشطين سابقًا، غابوا في الفترة السابقة، وعادوا في هذه.',
      ],
      metric: resurrected,
      kind: 'count',
      icon: 'restart_alt',
      tone: 'info',
      caption,
    },
    {
      title: ['دیگر نیامدند', 'Stopped coming back', 'توقفوا عن العودة'],
      explanation: [
        'کاربرانی که در دوره‌ی قبل فعال بودند و در این دوره هیچ فعالیتی نداشتند.',
        'Users active in the previous period with no activity in this one.',
        'مستخدمون نشطون في الفترة السابقة دون أي نشاط في هذه.',
      ],
      metric: churned,
      kind: 'count',
      lowerIsBetter: true,
      icon: 'person_remove',
      tone: 'danger',
      caption,
    },
    {
      title: ['تغییر خالص فعال‌ها', 'Net change in actives', 'صافي التغير في النشطين'],
      explanation: [
        'مجموع کاربران تازه و احیاشده، منهای ریخته‌ها. مثبت یعنی پایه‌ی فعال بزرگ‌تر شده؛ منفی یعنی با وجود ورودی، کوچک‌تر شده.',
        'New plus resurrected, minus churned. Positive means the active base grew; negative means it shrank despite the intake.',
        'الجدد زائد المستعادين ناقص المفقودين. الموجب يعني نمو القاعدة النشطة؛ السالب يعني تقلصها رغم التدفق.',
      ],
      metric: netChange,
      kind: 'change',
      icon: 'swap_vert',
      tone: 'info',
      caption: t('(تازه + احیاشده) منهای ریخته', '(new + resurrected) minus churned', '(جديد + مستعاد) ناقص المفقود'),
    },
  ];
  return <MetricTiles lines={lines} window={window} />;
}

/**
 * Each name is also a numeric field of Lifecycle, which lets UserStates look up its count
 * directly.
 */
type State = 'activeNow' | 'atRisk' | 'dormant' | 'lost' | 'neverUsed';
/**
 * Runs from the users seen most recently to those never active, and that order is the order of
 * both the share bar and the rows beneath it. The sorting of users into states happens before the
 * report arrives; the spans of days in these texts only describe it, so changing a text moves
 * nobody to another state.
 */
const states: readonly (readonly [name: State, color: ColorToken, label: TextTriple, about: TextTriple])[] = [
  [
    'activeNow',
    'success',
    ['فعال', 'Active', 'نشط'],
    ['در ۷ روز گذشته فعال بوده', 'active in the last 7 days', 'نشط خلال آخر ٧ أيام'],
  ],
  [
    'atRisk',
    'warning',
    ['در خطر', 'At risk', 'معرض للخطر'],
    [
      'یک هفته است نیامده، ولی در ۳۰ روز گذشته فعال بوده',
      'silent for a week, but active in the last 30 days',
      'صامت منذ أسبوع لكنه كان نشطًا خلال آخر ٣٠ يومًا',
    ],
  ],
  [
    'dormant',
    'info',
    ['خوابیده', 'Dormant', 'خامل'],
    ['آخرین فعالیتش بین ۱ تا ۳ ماه پیش بوده', 'last active one to three months ago', 'آخر نشاط بين شهر وثلاثة أشهر'],
  ],
  [
    'lost',
    'danger',
    ['از دست رفته', 'Lost', 'مفقود'],
    ['بیش از ۳ ماه است فعالیتی نداشته', 'no activity for over three months', 'بلا نشاط لأكثر من ثلاثة أشهر'],
  ],
  [
    'neverUsed',
    'neutral',
    ['هرگز استفاده نکرده', 'Never used', 'لم يستخدم أبدًا'],
    ['ثبت‌نام کرده ولی هیچ روزی فعال نبوده', 'registered but never had an active day', 'سجّل لكن لم يكن نشطًا في أي يوم'],
  ],
];

/**
 * Shows the same counts in two ways: as parts of one bar, and as a row for each state. In a row
 * the bar is measured against the largest state but the percentage against all users.
 */
function UserStates({ lifecycle }: { lifecycle: Lifecycle }) {
  const writing = useWriting();
  const { t } = writing;
  const counts = states.map(([name]) => lifecycle[name]);
  // The sum may serve as the number of users because the states exclude each other, which is also
  // what the sentence below tells the reader.
  const total = counts.reduce((sum, count) => sum + count, 0);
  // Without users there is nothing to divide by: both total and most would be 0, and the fractions
  // and percentages NaN.
  if (total === 0) return null;
  // The largest state fills its row completely, which keeps small states readable. With counts of
  // 50, 20, 15, 10 and 5, the second row is filled to 20 / 50 = 0.4 while its text says 20
  // percent.
  const most = Math.max(...counts);
  const all = inSentence(total);
  return (
    <AppCard>
      <h3 className="text-body font-bold">
        {t('همه‌ی کاربران، در چه وضعی‌اند', 'Where every user stands', 'وضع كل مستخدم')}
      </h3>
      <p className="pb-10 text-caption text-text-secondary">
        {t(
          `هر کاربر دقیقاً در یکی از این پنج حالت است (مجموع: ${all})`,
          `Every user is in exactly one of these five states (total: ${all})`,
          `كل مستخدم في واحدة فقط من هذه الحالات الخمس (المجموع: ${all})`,
        )}
      </p>
      <ShareBar
        height={12}
        parts={states.map(([name, color]) => ({ key: name, value: lifecycle[name], color: colorOf(color) }))}
      />
      <div className="flex flex-col gap-10 pt-12">
        {states.map(([name, color, label, about]) => {
          // Zero is a valid count here: the state keeps its row, with an empty bar and 0 percent.
          const count = lifecycle[name];
          return (
            <RankedBarRow
              barColor={colorOf(color)}
              fraction={count / most}
              key={name}
              subtitle={t(...about)}
              title={t(...label)}
              valueText={`${figureText('count', count, writing)} (${figureText('percent', (count / total) * 100, writing)})`}
            />
          );
        })}
      </div>
    </AppCard>
  );
}
