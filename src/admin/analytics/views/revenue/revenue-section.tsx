// What subscriptions bring in, how they were obtained, and how each plan stands.
import { inSentence } from '#core/model/format.ts';
import { Amount } from '#core/money/index.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { FigureTile, Note, ReportView } from '../../../common/index.ts';
import { type FigureKind, figureText } from '../../logic/figure-text.ts';
import { methodName, planName } from '../../logic/plans.ts';
import type { Revenue } from '../../logic/reports.ts';
import { reportOf } from '../../store/reports.ts';
import type { SectionProps } from '../analytics-screen.tsx';
import { WindowNote } from '../block.tsx';
import {
  type ComparedFigure,
  explainFigure,
  Figure,
  type MetricLine,
  MetricTiles,
  showFigure,
  useWriting,
} from '../figures.tsx';

/**
 * The four cards draw on one loaded report, so their figures belong to the same period and can be
 * read against each other. The texts rely on that: the live total in Subscriptions is said to
 * equal the sum of the rows in Plans.
 */
export function RevenueSection({ period }: SectionProps) {
  const { t } = useWriting();
  return (
    <ReportView report={reportOf('revenue', period)} title={t('درآمد', 'Revenue', 'الإيرادات')}>
      {(revenue) => (
        <div className="flex flex-col gap-14">
          <WindowNote window={revenue.window} />
          <Collected revenue={revenue} />
          <Subscriptions revenue={revenue} />
          <Methods revenue={revenue} />
          <Plans revenue={revenue} />
        </div>
      )}
    </ReportView>
  );
}

/**
 * Puts the money received in front, with its change shown only when the window is sufficient, then
 * the curve when there are at least two points, then three supporting facts. A press on any part
 * of the card explains the main amount, not the facts.
 */
function Collected({ revenue }: { revenue: Revenue }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  const { revenueRial, payingUsers, arpuRial, arppuRial, series, window } = revenue;
  const figure: ComparedFigure = {
    title: ['در این بازه دریافت شد', 'Collected this period', 'تم التحصيل هذه الفترة'],
    explanation: [
      'پولی که واقعاً بابت اشتراک‌های خریداری‌شده در این بازه دریافت شده: خرید مستقیم و فروشگاه‌ها. اشتراکی که با اعتبار معرفی یا اعطای مدیر فعال شده، درآمد نیست. مبلغ همان است که هنگام خرید ثبت شده، نه قیمت امروز طرح.',
      'Money actually received for subscriptions bought in this period — direct and store purchases. Subscriptions activated with referral credit or an admin grant are seats, not revenue. The amount is what was recorded at purchase time, never the plan price today.',
      'المال المستلم فعلًا عن الاشتراكات المشتراة في هذه الفترة. الاشتراكات المفعّلة بالرصيد أو المنح ليست إيرادًا.',
    ],
    metric: revenueRial,
    kind: 'money',
  };
  // Only the values are taken, so these three show no change against the earlier period. The
  // averages arrive ready-made and nothing is divided here: 1,000,000 collected from 10 payers
  // among 200 active users would read 5,000 per active user and 100,000 per paying user. The kind
  // picks the formatting in figureText, and the name is also the React key, so the names must
  // differ.
  const facts: readonly (readonly [name: string, value: number, kind: FigureKind])[] = [
    [t('پرداخت‌کننده', 'Payers', 'الدافعون'), payingUsers.value, 'count'],
    [t('به‌ازای هر فعال', 'Per active user', 'لكل مستخدم نشط'), arpuRial.value, 'money'],
    [t('به‌ازای هر پرداخت‌کننده', 'Per paying user', 'لكل مستخدم دافع'), arppuRial.value, 'money'],
  ];
  // The closing remark speaks of "the first" and "the second", meaning the average per active user
  // and the average per paying user. It depends on the order of the facts, so reordering them
  // means rewording it in all three languages.
  return (
    <AppCard onPress={() => showFigure(figure, window)} variant="soft">
      <p className="flex flex-wrap items-center justify-between gap-8 text-caption text-text-secondary">
        {t(...figure.title)}
        {window.sufficient && <DeltaBadge percent={revenueRial.deltaPct} value={revenueRial.value} />}
      </p>
      <p className="text-headline font-black text-gold">
        <Amount text={figureText('money', revenueRial.value, writing)} wraps />
      </p>
      {series.length > 1 && (
        <div className="pt-10">
          <Sparkline height={44} lineColor={colors.gold} values={series.map(({ value }) => value)} />
        </div>
      )}
      <div className="mt-12 grid grid-cols-[repeat(auto-fit,minmax(6.5rem,1fr))] gap-12 border-t border-divider pt-12">
        {facts.map(([name, value, kind]) => (
          <div key={name}>
            <p className="text-caption text-text-secondary">{name}</p>
            <Figure>{figureText(kind, value, writing)}</Figure>
          </div>
        ))}
      </div>
      <p className="pt-10 text-label-small text-text-muted">
        {t(
          'هر دو با هم نشان داده می‌شوند: اولی به‌تنهایی محصول را ورشکسته نشان می‌دهد و دومی به‌تنهایی طلایی.',
          'Both are shown together: the first alone makes the product look broke, the second alone makes it look golden.',
          'يُعرض الاثنان معًا: الأول وحده يجعل المنتج يبدو مفلسًا، والثاني وحده يجعله يبدو ذهبيًا.',
        )}
      </p>
    </AppCard>
  );
}

/**
 * Five of the figures are metrics with a change and go through MetricTiles as lines. Churn is a
 * bare number that may be null, so it is added as a hand-built tile among them with its own
 * explanation.
 */
function Subscriptions({ revenue }: { revenue: Revenue }) {
  const writing = useWriting();
  const { t } = writing;
  const { activeSubs, newSubs, renewals, expired, paidSharePct, churnPct, expiringSoon, window } = revenue;
  const inPeriod = t('در همین بازه', 'in this period', 'في هذه الفترة');
  // Renewals are a part of the new subscriptions, not an addition to them: 12 new with 5 renewals
  // means 7 went to people who had none before, so the two must not be summed. Lapsed is the one
  // line marked lowerIsBetter, because a rise there is bad news while a rise in the others is
  // good.
  const lines: readonly MetricLine[] = [
    {
      title: ['اشتراک فعال است', 'Subscriptions are live', 'اشتراكات نشطة'],
      explanation: [
        'اشتراک‌های فعال در پایان این بازه روی طرحی بالاتر از رایگان: خریده، گرفته با اعتبار یا اعطایی، همه شمرده شده‌اند. برابر است با جمع جدول طرح‌ها.',
        'Subscriptions live at the end of this period on a plan above free — bought, redeemed with credit or granted, all counted. Equals the total of the plans table.',
        'الاشتراكات النشطة في نهاية الفترة على خطة غير مجانية، وتساوي مجموع جدول الخطط.',
      ],
      metric: activeSubs,
      kind: 'count',
      icon: 'verified',
      tone: 'gold',
      caption: t('در پایان این بازه', 'at the end of this period', 'في نهاية هذه الفترة'),
    },
    {
      title: ['اشتراک تازه شروع شد', 'New subscriptions started', 'اشتراكات جديدة بدأت'],
      explanation: [
        'اشتراک‌هایی که در این بازه ساخته شده‌اند، روی هر طرح غیررایگان.',
        'Subscriptions created in this period, on any non-free plan.',
        'الاشتراكات المنشأة في هذه الفترة على أي خطة غير مجانية.',
      ],
      metric: newSubs,
      kind: 'count',
      icon: 'add_circle_outline',
      tone: 'gold',
      caption: inPeriod,
    },
    {
      title: ['تمدید شد', 'Were renewals', 'كانت تجديدات'],
      explanation: [
        'چند تا از اشتراک‌های تازه‌ی این بازه مال کسی است که پیش‌تر هم اشتراک داشت. فاصله‌اش با «تازه»، فرق پایه‌ی رو به رشد با در گردان است.',
        'How many of this period’s new subscriptions belong to someone who already had one. The gap between this and “new” is the difference between a growing base and a revolving door.',
        'كم من اشتراكات هذه الفترة يعود لمن كان لديه اشتراك سابقًا.',
      ],
      metric: renewals,
      kind: 'count',
      icon: 'autorenew',
      tone: 'gold',
      caption: t('از اشتراک‌های تازه‌ی همین بازه', 'of this period’s new subscriptions', 'من اشتراكات هذه الفترة'),
    },
    {
      title: ['منقضی شد', 'Lapsed', 'انتهت'],
      explanation: [
        'اشتراک‌هایی که تاریخ پایانشان در این بازه بود و تمدید نشدند.',
        'Subscriptions whose end date fell in this period and were not renewed.',
        'الاشتراكات التي انتهت في هذه الفترة ولم تُجدَّد.',
      ],
      metric: expired,
      kind: 'count',
      lowerIsBetter: true,
      icon: 'event_busy',
      tone: 'danger',
      caption: inPeriod,
    },
    {
      title: ['از کاربران اشتراک دارند', 'Of users hold a subscription', 'من المستخدمين لديهم اشتراك'],
      explanation: [
        'اشتراک‌های فعال، تقسیم بر همه‌ی کاربرانی که تا پایان این بازه ثبت‌نام کرده‌اند.',
        'Live subscriptions divided by every user registered by the end of this period.',
        'الاشتراكات النشطة مقسومة على كل من سجّل حتى نهاية الفترة.',
      ],
      metric: paidSharePct,
      kind: 'percent',
      icon: 'percent',
      tone: 'gold',
      caption: t('از همه‌ی کاربران ثبت‌نام‌شده', 'of all registered users', 'من جميع المسجلين'),
    },
  ];
  // Formatted once, so the tile and the headline of its explanation show the same text. The null
  // case is passed on as it is and must not be turned into 0 first, as that would claim that
  // nobody left.
  const churn = figureText('percent', churnPct, writing);
  const churnTitle = t('ریزش اشتراک', 'Subscription churn', 'فقد الاشتراكات');
  // Calls explainFigure directly because churn has no metric for showFigure to compare. The only
  // row is the numerator: with 6 lapsed out of 120 live at the start, the sheet shows 5% and the
  // 6. The note is tested against null and not for falsiness, since 0 lapsed out of 120 is a real
  // 0% and needs no note, while nothing live at the start leaves nothing to divide by.
  const explainChurn = () =>
    explainFigure({
      title: churnTitle,
      headline: churn,
      explanation: t(
        'اشتراک‌هایی که در این بازه منقضی شدند، تقسیم بر آن‌هایی که در آغازش فعال بودند.',
        'Subscriptions that lapsed in this period divided by those live at its start.',
        'الاشتراكات المنتهية في هذه الفترة مقسومة على النشطة في بدايتها.',
      ),
      rows: [[t('منقضی شد', 'Lapsed', 'انتهت'), figureText('count', expired.value, writing)]],
      note:
        churnPct === null
          ? t(
              'در آغاز این بازه هیچ اشتراکی فعال نبود؛ پس ریزش ۰٪ نیست، نامعلوم است.',
              'Nothing was live at the start of this period, so churn is not 0% — it is unmeasurable.',
              'لم يكن شيء نشطًا في بداية الفترة، فالفقد غير قابل للقياس وليس ٠٪.',
            )
          : undefined,
    });
  // This is text for use inside a sentence; the test for showing the note below uses the raw
  // number.
  const ending = inSentence(expiringSoon);
  // The note about endings is left out at zero, where it would have nothing to report. It speaks
  // of the coming two weeks, while the tiles above it speak of the chosen period.
  return (
    <section>
      <SectionHeading
        detail={t(
          'هر اشتراک بالاتر از طرح رایگان، از هر راهی که به دست آمده',
          'Every subscription above the free plan, however it was obtained',
          'كل اشتراك فوق الخطة المجانية، كيفما تم الحصول عليه',
        )}
        title={t('اشتراک‌ها', 'Subscriptions', 'الاشتراكات')}
      />
      <div className="flex flex-col gap-10">
        <MetricTiles lines={lines} window={window}>
          <FigureTile
            caption={t(
              'از آن‌هایی که در آغاز بازه فعال بودند',
              'of those live at the period’s start',
              'من النشطة في بداية الفترة',
            )}
            icon="trending_down"
            onPress={explainChurn}
            title={churnTitle}
            tone="warning"
            value={churn}
          />
        </MetricTiles>
        {expiringSoon > 0 && (
          <Note icon="hourglass_bottom">
            {t(
              `${ending} اشتراک تا دو هفته‌ی آینده تمام می‌شود؛ تنها عددی در این صفحه که همین امروز می‌شود برایش کاری کرد.`,
              `Within the next two weeks ${ending} subscriptions end — the one number on this page you can act on today.`,
              `خلال الأسبوعين القادمين تنتهي ${ending} اشتراكات؛ الرقم الوحيد هنا الذي يمكن التصرف بشأنه اليوم.`,
            )}
          </Note>
        )}
      </div>
    </section>
  );
}

/**
 * Each row carries two measures: the bar's length and the number are subscriptions, while the
 * bar's colour and the subtitle tell whether they brought in money. A method can therefore have
 * the longest bar and still be neutral, which is how free grants stand apart from purchases.
 */
function Methods({ revenue: { methods } }: { revenue: Revenue }) {
  const writing = useWriting();
  const { t } = writing;
  // The extra 0 covers an empty list, for which Math.max would otherwise return -Infinity.
  const most = Math.max(...methods.map(({ subs }) => subs.value), 0);
  return (
    <section>
      <SectionHeading
        detail={t(
          'فرق کسب‌وکار با بذل و بخشش فقط همین‌جا دیده می‌شود',
          'The difference between a business and a giveaway shows up only here',
          'الفرق بين العمل التجاري والهبة لا يظهر إلا هنا',
        )}
        title={t('چطور به دست آمد', 'How they were obtained', 'كيف تم الحصول عليها')}
      />
      {methods.length === 0 ? (
        <EmptyNotice
          message={t(
            'همین که اولین خرید یا اعطا ثبت شود، تفکیکش اینجا می‌آید.',
            'As soon as the first purchase or grant lands, the breakdown appears here.',
            'بمجرد أول شراء أو منحة يظهر التفصيل هنا.',
          )}
          title={t('در این بازه اشتراکی نبود', 'No subscriptions in this period', 'لا اشتراكات في هذه الفترة')}
        />
      ) : (
        <AppCard padding="flex flex-col gap-12 p-14">
          {methods.map(({ method, subs, revenueRial }) => {
            // Shown only when the amount is above zero; otherwise the subtitle says in words that
            // there was no revenue.
            const earned = figureText('money', revenueRial.value, writing);
            // Bars are relative to the largest method, not to the total: counts of 40, 10 and 0
            // give fractions of 1, 0.25 and 0. If every count is 0, most is 0 as well and the
            // fraction is set to 0, because 0 / 0 would be NaN. The method is the React key, so it
            // may occur only once in the list.
            return (
              <RankedBarRow
                barColor={colorOf(revenueRial.value > 0 ? 'gold' : 'neutral')}
                fraction={most > 0 ? subs.value / most : 0}
                key={method}
                subtitle={
                  revenueRial.value > 0
                    ? t(`درآمد: ${earned}`, `Revenue: ${earned}`, `الإيراد: ${earned}`)
                    : t('بدون درآمد', 'No revenue', 'بلا إيراد')
                }
                title={methodName(method, t)}
                trailing={<DeltaBadge compact percent={subs.deltaPct} value={subs.value} />}
                valueText={figureText('count', subs.value, writing)}
              />
            );
          })}
        </AppCard>
      )}
    </section>
  );
}

/**
 * Ranks the plans by subscriptions live at the end of the period, while the badge at the end of
 * each row is about new subscriptions during it. The two can move in different directions, for
 * instance when a plan gains buyers but loses more to expiry.
 */
function Plans({ revenue: { plans, window } }: { revenue: Revenue }) {
  const writing = useWriting();
  const { t } = writing;
  // As in Methods, the 0 keeps an empty list from giving -Infinity; it also stays the maximum when
  // no plan has a subscriber.
  const most = Math.max(...plans.map(({ activeUsers }) => activeUsers.value), 0);
  // The notice depends on the list of plans, not on sales: a listed plan with no subscribers still
  // gets its row, with an empty bar.
  return (
    <section>
      <SectionHeading
        detail={t(
          'طرحی که کسی نخریده هم ردیف دارد؛ همین یافته‌ای است که لازم داری',
          'A plan nobody bought still gets a row — that is the finding you need',
          'للخطة التي لم يشترها أحد صف أيضًا، فهذه هي النتيجة التي تحتاجها',
        )}
        title={t('طرح‌ها', 'Plans', 'الخطط')}
      />
      {plans.length === 0 ? (
        <EmptyNotice
          message={t(
            'طرح رایگان اینجا نمی‌آید: اشتراکی ندارد.',
            'The free plan is not listed here: it has no subscriptions.',
            'الخطة المجانية لا تُدرج هنا: ليس لها اشتراكات.',
          )}
          title={t('طرحی برای فروش تعریف نشده', 'No sellable plans defined', 'لا خطط معروضة للبيع')}
        />
      ) : (
        <AppCard padding="flex flex-col gap-12 p-14">
          {plans.map((plan) => {
            const { code, days, priceRial, activeUsers, newSubs, revenueRial } = plan;
            // Both amounts go through the same formatting, in the order of the names on the left.
            // A null price is formatted too, but that text is never used, since the caption below
            // tests priceRial itself.
            const [price, earned] = [priceRial, revenueRial.value].map((rials) => figureText('money', rials, writing));
            const name = planName(plan);
            // Parts that do not apply become false and are filtered out before joining, so no
            // stray bullet is left. A plan with 30 days, a null price and no revenue reads just
            // "30 days"; one with 0 days reads "Lifetime". The price is tested against null, so a
            // listed price of 0 is still shown, whereas revenue must be above zero.
            const about = [
              days > 0 ? t(`${days} روزه`, `${days} days`, `${days} أيام`) : t('مادام‌العمر', 'Lifetime', 'مدى الحياة'),
              priceRial !== null && t(`قیمت فعلی ${price}`, `listed at ${price}`, `السعر الحالي ${price}`),
              revenueRial.value > 0 && t(`درآمد ${earned}`, `earned ${earned}`, `الإيراد ${earned}`),
            ];
            // A title must have three languages, but planName gives a single text without being
            // told the language, so the same name fills all three places. The price in the caption
            // is the current one, so multiplying it by the subscribers does not give the revenue.
            const figure: ComparedFigure = {
              title: [name, name, name],
              explanation: [
                'اشتراک‌های فعال روی این طرح در پایان بازه. قیمت زیر نام، قیمت امروز است، نه چیزی که این کاربران پرداخته‌اند.',
                'Subscriptions live on this plan at the period’s end. The caption price is today’s shelf price, not what these users paid — plans are editable and the paid amount is snapshotted on each subscription.',
                'الاشتراكات النشطة على هذه الخطة في نهاية الفترة. السعر هو سعر اليوم، لا ما دفعه هؤلاء.',
              ],
              metric: activeUsers,
              kind: 'count',
            };
            // Neutral colour marks a plan without live subscriptions. Pressing the row explains
            // the live count, which is the number printed in it, and not the new subscriptions
            // behind the badge.
            return (
              <RankedBarRow
                barColor={colorOf(activeUsers.value > 0 ? 'gold' : 'neutral')}
                fraction={most > 0 ? activeUsers.value / most : 0}
                key={code}
                onPress={() => showFigure(figure, window)}
                subtitle={about.filter(Boolean).join(' • ')}
                title={name}
                trailing={<DeltaBadge compact percent={newSubs.deltaPct} value={newSubs.value} />}
                valueText={figureText('count', activeUsers.value, writing)}
              />
            );
          })}
        </AppCard>
      )}
    </section>
  );
}
