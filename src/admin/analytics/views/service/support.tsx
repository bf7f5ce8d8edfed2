/*
 * Draws the support report: the queue, four tiles of counts and rates, two response times and bars
 * by ticket category. One Support value goes whole from SupportReport to every part, and nothing
 * here loads or changes it. The parts below the queue turn numbers into text through the object
 * that useWriting gives, which also carries the text function t. Pressing a tile or a row of the
 * speed card opens an explanation; the two plain counts go through showFigure, while the derived
 * figures build their own title, headline and rows for explainFigure. Divisions that could meet a
 * zero are settled here, before anything is formatted.
 */
import { Button } from 'react-aria-components/Button';
import { formatFixed, inSentence } from '#core/model/format.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { categoryNames } from '#core/model/support/ticket.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { colorOf, type ReadableColor } from '#core/ui/theme/palette.ts';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import { figureText } from '../../logic/figure-text.ts';
import type { Support } from '../../logic/reports.ts';
import { type ComparedFigure, explainFigure, Figure, figureOf, showFigure, useWriting } from '../figures.tsx';

/**
 * The categories card is left out altogether when the list is empty, so no title stands over an
 * empty body. The other three parts are always drawn and must cope with zeros and nulls
 * themselves.
 */
export const SupportReport = ({ support }: { support: Support }) => (
  <div className="flex flex-col gap-12">
    <QueueCard support={support} />
    <Tiles support={support} />
    <SpeedCard support={support} />
    {support.categories.length > 0 && <Categories support={support} />}
  </div>
);

/**
 * Reads two numbers only: backlog, how many wait, and unanswered, how many of those have had no
 * reply. The second line of text follows backlog alone, so with 5 waiting and 0 unanswered it
 * still gives the sentence with the count, now with a zero in it.
 */
function QueueCard({ support: { backlog, unanswered } }: { support: Support }) {
  const t = useTexts();
  const count = inSentence(unanswered);
  // Backlog is tested first, so an empty queue is a success whatever unanswered says. With 5
  // waiting and 0 unanswered the tone is info, since everybody has heard something; with 5 waiting
  // and 2 unanswered it is a warning.
  const tone: ReadableColor = backlog === 0 ? 'success' : unanswered === 0 ? 'info' : 'warning';
  const tickets = inSentence(backlog);
  return (
    <AppCard variant="soft">
      <div className="flex items-center gap-12">
        <IconTile icon={backlog === 0 ? 'inbox' : 'mark_chat_unread'} tone={tone} />
        <div className="min-w-0">
          <p className="text-title font-black">
            {t(`${tickets} تیکت در صف است`, `${tickets} tickets in the queue`, `${tickets} تذاكر في الانتظار`)}
          </p>
          <p className="text-caption text-text-secondary">
            {backlog === 0
              ? t(
                  'صف خالی است؛ به همه رسیدگی شده.',
                  'The queue is clear — everything has been handled.',
                  'الطابور فارغ؛ تمت معالجة كل شيء.',
                )
              : t(
                  `${count} تا هنوز هیچ پاسخی نگرفته‌اند.`,
                  `${count} of them have had no reply at all yet.`,
                  `${count} منها لم تتلقَّ أي رد بعد.`,
                )}
          </p>
        </div>
      </div>
    </AppCard>
  );
}

/**
 * The first two tiles come out of the counts table and carry a metric that can be compared with
 * another period. The close rate and the rating have no such metric, so they are written out by
 * hand, without a change badge and with their own explanation.
 */
function Tiles({ support }: { support: Support }) {
  const writing = useWriting();
  const { t, language } = writing;
  // Both avgRating and satisfiedPct can be null. The first then shows as a dash, and the second
  // takes its whole row out of the explanation.
  const { opened, closed, window, avgRating, ratedCount, satisfiedPct } = support;
  const inPeriod = t('در همین بازه', 'in this period', 'في هذه الفترة');
  // Each entry holds the figure, its icon and its tone. The icon doubles as the React key, so no
  // two entries may share one. Order matters twice: the tiles stand in this order, and the
  // explanation of the close rate reverses it, so that closed comes above opened, as in the
  // division. Only opened is marked lowerIsBetter, because more new tickets is the worse
  // direction.
  const counts: readonly (readonly [ComparedFigure, IconName, ReadableColor])[] = [
    [
      {
        title: ['تیکت باز شد', 'Tickets were opened', 'تذاكر فُتحت'],
        explanation: [
          'تیکت‌هایی که در این بازه ساخته شده‌اند.',
          'Tickets created in this period.',
          'التذاكر المنشأة في هذه الفترة.',
        ],
        metric: opened,
        kind: 'count',
        lowerIsBetter: true,
      },
      'confirmation_number',
      'warning',
    ],
    [
      {
        title: ['تیکت بسته شد', 'Tickets were closed', 'تذاكر أُغلقت'],
        explanation: [
          'تیکت‌هایی که در این بازه بسته شده‌اند، حتی اگر پیش‌تر باز شده باشند.',
          'Tickets closed in this period, even if they were opened earlier.',
          'التذاكر المغلقة في هذه الفترة، وإن فُتحت قبلها.',
        ],
        metric: closed,
        kind: 'count',
      },
      'task_alt',
      'success',
    ],
  ];
  // With 40 opened and 50 closed this is 125, with 30 closed it is 75. A ticket opened earlier may
  // be closed in this period, so the rate can pass 100. When nothing was opened it is null instead
  // of a division by zero, and the tile then takes the warning tone; from exactly 100 upwards the
  // tone is success.
  const closeRate = opened.value > 0 ? (closed.value / opened.value) * 100 : null;
  const rateTitle = t('نرخ بستن', 'Close rate', 'معدل الإغلاق');
  // Both conditions are needed: an average without votes, or votes without an average, gives the
  // dash. The same string is the value of the tile and the headline of its explanation.
  const rating = ratedCount > 0 && avgRating !== null ? formatFixed(avgRating, 1, language) : '—';
  const ratingTitle = t('رضایت از پشتیبانی', 'Support satisfaction', 'الرضا عن الدعم');
  const ratings = inSentence(ratedCount);
  // Made once and used for both the tile and the headline of its explanation, so the two cannot
  // differ. A null rate is passed on as it is, and figureText has to give a text for it.
  const rateText = figureText('percent', closeRate, writing);
  // The change is handed to the first two tiles only if window.sufficient holds; otherwise they
  // show the bare number with no comparison. In the rating's explanation the "as const" keeps the
  // optional row a pair of label and text, where a plain array would lose its fixed length.
  return (
    <TileGrid>
      {counts.map(([figure, icon, tone]) => (
        <FigureTile
          caption={inPeriod}
          change={window.sufficient ? figure.metric : undefined}
          icon={icon}
          key={icon}
          lowerIsBetter={figure.lowerIsBetter}
          onPress={() => showFigure(figure, window)}
          title={t(...figure.title)}
          tone={tone}
          value={figureOf(figure, writing)}
        />
      ))}
      <FigureTile
        caption={t(
          'بالای ۱۰۰٪ یعنی صف دارد خالی می‌شود',
          'above 100% means the queue is draining',
          'أعلى من ١٠٠٪ يعني أن الطابور يفرغ',
        )}
        icon="rule"
        onPress={() =>
          explainFigure({
            title: rateTitle,
            headline: rateText,
            explanation: t(
              'تیکت‌های بسته‌شده، تقسیم بر تیکت‌های بازشده در همان بازه. بالای ۱۰۰٪ یعنی صف کوتاه می‌شود؛ زیرش یعنی بلندتر می‌شود.',
              'Tickets closed divided by tickets opened in the same period. Above 100% means the backlog is shrinking; below, it is growing.',
              'التذاكر المغلقة مقسومة على المفتوحة في الفترة نفسها. أعلى من ١٠٠٪ يعني أن المتراكم يتقلص.',
            ),
            rows: counts.toReversed().map(([figure]) => [t(...figure.title), figureOf(figure, writing)]),
          })
        }
        title={rateTitle}
        tone={closeRate !== null && closeRate >= 100 ? 'success' : 'warning'}
        value={rateText}
      />
      <FigureTile
        caption={
          ratedCount > 0
            ? t(`میانگین ${ratings} امتیاز`, `average of ${ratings} ratings`, `متوسط ${ratings} تقييم`)
            : t('هنوز کسی امتیاز نداده', 'Nobody has rated yet', 'لم يقيّم أحد بعد')
        }
        icon="star_half"
        onPress={() =>
          explainFigure({
            title: ratingTitle,
            headline: rating,
            explanation: t(
              'میانگین امتیازی که کاربران به تیکت‌های این بازه داده‌اند؛ همیشه کنار تعداد رأی، چون میانگین تنها وانمود می‌کند نمونه بزرگ است.',
              'The average rating users gave tickets from this period. Always shown with the vote count, because an average alone pretends there is a large sample behind it.',
              'متوسط تقييم المستخدمين لتذاكر هذه الفترة، ويُعرض دائمًا مع عدد الأصوات.',
            ),
            rows: [
              [
                t('امتیازهای شمرده‌شده', 'Ratings counted', 'التقييمات المحسوبة'),
                figureText('count', ratedCount, writing),
              ],
              ...(satisfiedPct === null
                ? []
                : [
                    [
                      t('سهم امتیاز ۴ یا ۵', 'Share rated 4 or 5', 'نسبة تقييم ٤ أو ٥'),
                      figureText('percent', satisfiedPct, writing),
                    ] as const,
                  ]),
            ],
          })
        }
        title={ratingTitle}
        tone="gold"
        value={rating}
      />
    </TileGrid>
  );
}

/**
 * Shows both times the same way: the median large, the 90th percentile small beneath it. A row is
 * a button, and its explanation repeats the two texts already made for the row.
 */
function SpeedCard({ support }: { support: Support }) {
  const writing = useWriting();
  const { t } = writing;
  const { firstResponseP50Min, firstResponseP90Min, resolutionP50Min, resolutionP90Min } = support;
  // One entry for each measured span, both counted from the creation of the ticket. The "as const"
  // keeps the icon names as literals, which Icon needs for its type; the icon is also the key of
  // the row, so it must differ between entries.
  const lines = [
    {
      icon: 'reply',
      title: t('تا اولین پاسخ', 'To first reply', 'حتى أول رد'),
      explanation: t(
        'زمان از ساخته شدن تیکت تا اولین پاسخ تیم. صدک ۹۰ بدترین تجربه‌ی یک نفر از هر ده نفر است؛ همان که سر از نظر فروشگاه درمی‌آورد.',
        'Time from ticket creation to the team’s first reply. The 90th percentile is the worst experience one in ten people had — and the one that ends up in a store review.',
        'الوقت من إنشاء التذكرة حتى أول رد. المئين ٩٠ هو أسوأ تجربة لواحد من كل عشرة.',
      ),
      median: firstResponseP50Min,
      slow: firstResponseP90Min,
    },
    {
      icon: 'task_alt',
      title: t('تا حل شدن', 'To resolution', 'حتى الحل'),
      explanation: t(
        'زمان از ساخته شدن تیکت تا حل یا بسته شدنش.',
        'Time from ticket creation until it was resolved or closed.',
        'الوقت من إنشاء التذكرة حتى حلها أو إغلاقها.',
      ),
      median: resolutionP50Min,
      slow: resolutionP90Min,
    },
  ] as const;
  return (
    <TitledCard
      subtitle={t(
        'میانه و صدک ۹۰ با هم؛ هیچ‌کدام به‌تنهایی راست نمی‌گوید',
        'Median and p90 together — neither alone tells the truth',
        'الوسيط والمئين ٩٠ معًا؛ لا يقول أحدهما الحقيقة وحده',
      )}
      title={t('سرعت پاسخ', 'Response speed', 'سرعة الرد')}
    >
      <div className="divide-y divide-divider">
        {lines.map(({ icon, title, explanation, median, slow }) => {
          // The two texts are made in one pass with the median first, and taking them apart relies
          // on that order. The cast is there because map on a pair is typed as an array of unknown
          // length; it holds as long as exactly two values go in.
          const [usual, worst] = [median, slow].map((minutes) => figureText('time', minutes, writing)) as [
            string,
            string,
          ];
          // The note is added only for a null median, to say why the headline holds no time. It
          // looks at the median alone, not at the 90th percentile.
          const explain = () =>
            explainFigure({
              title,
              headline: usual,
              explanation,
              rows: [
                [t('میانه', 'Median', 'الوسيط'), usual],
                [t('صدک ۹۰', '90th percentile', 'المئين ٩٠'), worst],
              ],
              note:
                median === null
                  ? t(
                      'به هیچ تیکتی از این بازه پاسخ داده نشده، پس زمانی برای سنجش نیست.',
                      'No ticket from this period was answered, so there is no time to measure.',
                      'لم يُرد على أي تذكرة من هذه الفترة، فلا وقت للقياس.',
                    )
                  : undefined,
            });
          // The whole row is the press target, not just the number. The bdi element keeps the
          // direction of the small line apart from its surroundings, since it mixes a label,
          // digits and, in two of the languages, right-to-left script.
          return (
            <Button
              className="flex w-full flex-wrap items-center gap-10 py-10 text-start transition-colors data-pressed:bg-surface-muted"
              key={icon}
              onPress={explain}
            >
              <Icon className="text-warning" name={icon} size={18} />
              <span className="min-w-0 flex-1 basis-[5rem] text-body">{title}</span>
              <span className="text-end">
                <Figure className="block">{usual}</Figure>
                <bdi className="text-label-small text-text-secondary">
                  {t(`صدک ۹۰: ${worst}`, `p90: ${worst}`, `المئين ٩٠: ${worst}`)}
                </bdi>
              </span>
            </Button>
          );
        })}
      </div>
    </TitledCard>
  );
}

/**
 * Bars are drawn in the order in which the categories arrive; nothing is sorted here. The
 * complaint key is the only one treated apart: its bar takes the danger colour and a rise in it
 * counts as bad in the badge.
 */
function Categories({ support: { categories } }: { support: Support }) {
  const writing = useWriting();
  const { t } = writing;
  // The largest count sets the full width: with counts 8 and 2 the bars get 1 and 0.25. The extra
  // 0 keeps Math.max from giving minus infinity for an empty list, and when every count is 0 the
  // fraction below is set to 0 instead of dividing 0 by 0.
  const most = Math.max(...categories.map(({ count }) => count.value), 0);
  // A key with no entry in categoryNames is shown as it is, in all three languages, so a category
  // that the app does not know yet still gets its bar.
  const nameOf = (key: string) => t(...(memberOf<TextTriple>(categoryNames, key) ?? ([key, key, key] as const)));
  return (
    <TitledCard
      subtitle={t(
        'بالا رفتن «انتقاد» خودش خبر است، نه فقط کار بیشتر',
        'A rise in “complaints” is news in itself, not just workload',
        'ازدياد «الشكاوى» خبر بحد ذاته، لا مجرد عبء عمل',
      )}
      title={t('دسته‌ی تیکت‌ها', 'Ticket categories', 'فئات التذاكر')}
    >
      <div className="flex flex-col gap-10">
        {categories.map(({ key, count }) => (
          <RankedBarRow
            barColor={colorOf(key === 'complaint' ? 'danger' : 'warning')}
            fraction={most > 0 ? count.value / most : 0}
            key={key}
            title={nameOf(key)}
            trailing={
              <DeltaBadge compact lowerIsBetter={key === 'complaint'} percent={count.deltaPct} value={count.value} />
            }
            valueText={figureText('count', count.value, writing)}
          />
        ))}
      </div>
    </TitledCard>
  );
}
