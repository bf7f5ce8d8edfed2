// How many people there are, and the four figures that say how the period went.
import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { AnimatedNumber } from '#core/ui/motion/animated-number.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import { paceSentence, signUpHeadline } from '../../logic/judgement.ts';
import { endsToday, type Period } from '../../logic/period.ts';
import type { Overview } from '../../logic/reports.ts';
import { noteMilestone } from '../../store/milestones.ts';
import { reportOf } from '../../store/reports.ts';
import { Block, WindowNote } from '../block.tsx';
import { type ComparedFigure, figureOf, showFigure, useWriting } from '../figures.tsx';

/**
 * The child is a function, so Pulse is handed an Overview typed without undefined and can read its
 * metrics directly. The growth curve comes from a separate report, which TotalUsersCard reads for
 * itself.
 */
export function PulseBlock({ period }: { period: Period }) {
  const t = useTexts();
  return (
    <Block report={reportOf('overview', period)} title={t('نبض', 'Pulse', 'نبض')}>
      {(overview) => <Pulse overview={overview} period={period} />}
    </Block>
  );
}

function Pulse({ overview, period }: { overview: Overview; period: Period }) {
  const writing = useWriting();
  const { t } = writing;
  const { window, newUsers, activeUsers, activationRate, retention, totalUsers } = overview;
  const { sufficient } = window;
  // The dependencies are plain values, not the overview object, so a fresh report carrying the
  // same total does not run this again. A window that is not sufficient notes nothing; if it later
  // becomes sufficient with an unchanged total, the effect still runs because the flag is a
  // dependency as well.
  useEffect(() => {
    if (sufficient) noteMilestone(totalUsers.value);
  }, [sufficient, totalUsers.value]);
  // Title and explanation stay as Persian, English, Arabic triples, in the order t expects,
  // because showFigure needs the whole figure later; the caption is only shown on the tile and is
  // translated at once. The English title doubles as the React key below, so no two tiles may
  // share it. The metric must be the very object taken from the overview, since the tiles are told
  // apart by identity.
  const tiles: readonly (readonly [ComparedFigure, icon: Parameters<typeof FigureTile>[0]['icon'], caption: string])[] =
    [
      [
        {
          title: ['تازه ثبت‌نام کردند', 'Signed up', 'سجّلوا حديثًا'],
          explanation: signedUp,
          metric: newUsers,
          kind: 'count',
        },
        'person_add',
        t('در همین بازه', 'within this period', 'خلال هذه الفترة'),
      ],
      [
        {
          title: ['فعال بودند', 'Were active', 'كانوا نشطين'],
          explanation: [
            'کاربرانی که دست‌کم یک روز در این بازه از برنامه استفاده کرده‌اند.',
            'Users active on at least one day in this period.',
            'المستخدمون النشطون ليوم واحد على الأقل في هذه الفترة.',
          ],
          metric: activeUsers,
          kind: 'count',
        },
        'bolt',
        t('دست‌کم یک روز در این بازه', 'on at least one day this period', 'ليوم واحد على الأقل هذه الفترة'),
      ],
      [
        {
          title: ['شروع به استفاده کردند', 'Started using it', 'بدؤوا الاستخدام'],
          explanation: [
            'از کاربرانی که در این بازه ثبت‌نام کردند، چند درصد دست‌کم یک چیز ثبت کرده‌اند. رشد بدون این عدد، تشریفاتی است.',
            'Of the users who registered in this period, how many recorded at least one thing. Growth without this is a vanity number.',
            'ممن سجّلوا في هذه الفترة، كم منهم سجّل شيئًا واحدًا على الأقل. النمو بدون هذا رقم شكلي.',
          ],
          metric: activationRate,
          kind: 'percent',
        },
        'rocket_launch',
        t('از تازه‌واردهای همین بازه', 'of this period’s newcomers', 'من الوافدين الجدد هذه الفترة'),
      ],
      [
        {
          title: ['دوباره برگشتند', 'Came back', 'عادوا مجددًا'],
          explanation: [
            'از کاربران فعال نیمه‌ی اول این بازه، چند درصد در نیمه‌ی دوم هم فعال بودند.',
            'Of the users active in the first half of this period, how many were still active in the second half.',
            'من المستخدمين النشطين في النصف الأول، كم بقي نشطًا في النصف الثاني.',
          ],
          metric: retention,
          kind: 'percent',
        },
        'replay',
        t('از فعال‌های نیمه‌ی اول بازه', 'of those active in the first half', 'من نشطي النصف الأول'),
      ],
    ];
  return (
    <div className="flex flex-col gap-10">
      <WindowNote window={window} />
      <TotalUsersCard overview={overview} period={period} />
      <TileGrid>
        {tiles.map(([figure, icon, caption]) => {
          // A share of nobody is none.
          const whole = new Map([
            [activationRate, newUsers],
            [retention, activeUsers],
          ]).get(figure.metric);
          // Within one day nobody can come back.
          const isNone = whole?.value === 0 || (figure.metric === retention && window.days === 1);
          // The Map is keyed by metric object and has entries for the two shares only, so both
          // counts get undefined and can show a real zero. With newUsers at 0, "Signed up" shows
          // its zero while "Started using it" shows a dash, as 0 of 0 has no percentage. With a
          // one-day window and 40 active users, only "Came back" turns into a dash. A dash also
          // drops the change, and an insufficient window drops it from all four tiles while
          // keeping the values.
          return (
            <FigureTile
              caption={caption}
              change={sufficient && !isNone ? figure.metric : undefined}
              icon={icon}
              key={figure.title[1]}
              onPress={() => showFigure(figure, window)}
              title={t(...figure.title)}
              tone="textMuted"
              value={isNone ? '—' : figureOf(figure, writing)}
            />
          );
        })}
      </TileGrid>
    </div>
  );
}

/**
 * The const assertion keeps this a tuple of exactly three texts instead of a string array, so it
 * fits where a triple is expected. Pulse reads it from further up, which works because Pulse runs
 * only once the module has been evaluated; top-level code above this line could not read it.
 */
export const signedUp = [
  'کاربرانی که در این بازه ثبت‌نام کرده‌اند.',
  'Users who registered during this period.',
  'المستخدمون الذين سجّلوا خلال هذه الفترة.',
] as const;

function TotalUsersCard({ overview, period }: { overview: Overview; period: Period }) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const today = useAtomValue(todayProvider);
  // Read straight from the atom instead of through Block, so a growth report that has no value yet
  // costs only the curve and the rest of the card still shows. useAtomValue needs the same atom on
  // each render, so this relies on reportOf returning a stable one for an unchanged period.
  const growth = useAtomValue(reportOf('growth', period)).value;
  const { totalUsers, window } = overview;
  // Without growth the list is empty. The curve is drawn from two points up, since a single value
  // makes no line.
  const curve = growth?.cumulative.map(({ value }) => value) ?? [];
  const pace = paceSentence(overview, t, language);
  // One figure serves both the card's heading and the sheet opened by a press, so the two cannot
  // drift apart.
  const figure: ComparedFigure = {
    title: ['کل کاربران', 'Total users', 'إجمالي المستخدمين'],
    explanation: [
      'همه‌ی کاربران ثبت‌نام‌شده تا پایان این بازه.',
      'Everyone registered by the end of this period.',
      'كل من سجّل حتى نهاية هذه الفترة.',
    ],
    metric: totalUsers,
    kind: 'count',
  };
  return (
    <AppCard onPress={() => showFigure(figure, window)}>
      <p className="text-caption text-text-muted">{t(...figure.title)}</p>
      <p className="flex flex-wrap items-center gap-x-8">
        <AnimatedNumber className="text-headline font-black" value={totalUsers.value} />
        {window.sufficient && <DeltaBadge percent={totalUsers.deltaPct} value={totalUsers.value} />}
      </p>
      <p className="pt-8 text-body text-text-secondary">
        {signUpHeadline(overview, endsToday(period, today), t, language)}
      </p>
      {pace && <p className="pt-2 text-caption text-text-muted">{pace}</p>}
      {curve.length > 1 && (
        <div className="pt-12">
          <Sparkline height={44} lineColor={colors.primary} values={curve} />
        </div>
      )}
    </AppCard>
  );
}
