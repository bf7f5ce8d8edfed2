// What the app did for the household this month and in the ones before, with the rank and the next useful steps.
import { useAtom, useAtomValue, useSetAtom, useStore } from 'jotai';
import { Suspense } from 'react';
import { AnswerView } from '#core/live/answer-view.tsx';
import { rankProvider } from '#core/live/rank.ts';
import type { Snapshot } from '#core/live/server-snapshot.ts';
import { formatJalaliMonthYear, type YearMonth } from '#core/model/jalali.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ToneNoteRow } from '#core/ui/cards/accent-surfaces.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { AccentToneScope, makeAccentTone, useColors } from '#core/ui/theme/accent-tone.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { PlanEntryCard } from '#features/plan/index.ts';
import { groupColor } from '#features/stories/index.ts';
import { TimelineEntryCard } from '#features/timeline/index.ts';
import { TidyEntryCard } from '#features/transactions/index.ts';
import { lineLook, type MonthReport } from '../logic/report.ts';
import { reportMonthsProvider, reportOf } from '../store/report.ts';
import { RankSummary } from './rank-summary.tsx';
import { reportCardTitle } from './texts.ts';

/**
 * Builds the report card from one snapshot per month and the shared rank snapshot. The first month
 * feeds both the headline and the list of lines from the same snapshot, while each earlier month
 * is left to a `MonthRow` that reads its own. The cards of other features sit in separate
 * `Suspense` boundaries without a fallback, so one that waits leaves a gap in its own place and
 * doesn't hold up the rest. Pulling down renews the rank and each month; the retry button in the
 * section renews the first month alone.
 */
export function ReportCardScreen() {
  const t = useTexts();
  const colors = useColors();
  // The store is used directly because the number of months is only known at run time, and hooks
  // can't be called in a loop.
  const store = useStore();
  const months = useAtomValue(reportMonthsProvider);
  // The order of the list matters: its first entry is taken as the present month and the others as
  // the earlier ones. The cast tells the compiler that there is at least one, on which
  // `reportOf(present)` relies.
  const [present, ...earlier] = months as [YearMonth, ...YearMonth[]];
  const [snapshot, renew] = useAtom(reportOf(present));
  // Takes the setter alone, so a new rank doesn't render this whole screen again; `RankSummary`
  // reads the value for itself.
  const renewRank = useSetAtom(rankProvider);
  const accent = groupColor('karnameh', colors);
  // `months` still includes the present one, so three months make four renewals: the rank and
  // three reports. They run side by side, and the promise is fulfilled once the last of them is
  // done.
  const refresh = () => Promise.all([renewRank('now'), ...months.map((month) => store.set(reportOf(month), 'now'))]);
  return (
    <>
      <HeroHeader accent={accent} fallbackRoute="/app/home" title={reportCardTitle(t)}>
        <AccentToneScope tone={makeAccentTone(colors, accent)}>
          <Headline month={present} snapshot={snapshot} />
        </AccentToneScope>
      </HeroHeader>
      <div className="p-16 pb-safe-32">
        <PullToRefresh onRefresh={refresh}>
          <div className="flex flex-col gap-16">
            <RankSummary />
            <Suspense>
              <TidyEntryCard />
            </Suspense>
            <Suspense>
              <PlanEntryCard />
            </Suspense>
            <Suspense>
              <TimelineEntryCard />
            </Suspense>
            <section>
              <SectionHeading
                icon="auto_awesome"
                title={t('این ماه وارنو برات…', 'This month Varnu…', 'هذا الشهر وارنو…')}
              />
              <AnswerView notOfferedText="" onRetry={() => void renew('now')} snapshot={snapshot}>
                {(report) => <Lines report={report} />}
              </AnswerView>
            </section>
            {earlier.length > 0 && (
              <section>
                <SectionHeading icon="history" title={t('ماه‌های قبل', 'Previous months', 'الأشهر السابقة')} />
                <div className="flex flex-col gap-8">
                  {earlier.map((month) => (
                    <MonthRow key={`${month.year}-${month.month}`} month={month} />
                  ))}
                </div>
              </section>
            )}
            <p className="text-center text-caption text-text-muted">
              {t(
                'این عددها فقط از کارهایی ساخته می‌شن که واقعاً اتفاق افتاده.',
                'These numbers only come from things that actually happened.',
                'هذه الأرقام مبنية فقط على ما حدث فعلًا.',
              )}
            </p>
          </div>
        </PullToRefresh>
      </div>
    </>
  );
}

/** The first line in large figures. Where the answer is missing, nothing is said of the month. */
function Headline({ month, snapshot: { value, error } }: { month: YearMonth; snapshot: Snapshot<MonthReport> }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const name = formatJalaliMonthYear(month, language);
  // The order of the lines carries meaning: whichever comes first becomes the headline. It is
  // undefined both while there is no answer and when the month has no lines, and the text below
  // tells these two apart by `value`.
  const first = value?.lines[0];
  // Only a realised saving above 0 is told as money. One with an amount of 0 falls back to its
  // count, like the other kinds of line.
  const saved = first?.code === 'realised_saving' && first.amountRial > 0 ? money.ofRials(first.amountRial) : undefined;
  // A kind without a label leaves `caption` undefined, and then the line's own text is shown
  // without a large figure. With a label, the number goes into the English text so that the right
  // form is chosen, and is then cut off again, since it already stands above in large figures: "3
  // reminders" becomes "reminders".
  const label = first && lineLook(first.code).label;
  // Of one thing English speaks otherwise, which the texts see by the number.
  const caption = label && t(label[0], `${first.count} ${label[1]}`, label[2]).replace(/^\d+ /, '');
  // The bold line has five outcomes: the saving, the caption or text of the first line, "nothing
  // to report" for an answer without lines, "one moment" while there is neither answer nor error,
  // and nothing at all for an error without an answer. An answer that is there is shown even when
  // an error came with it. The notes on money and minutes depend on their own totals being above
  // 0, not on which line comes first.
  return (
    <div className="flex flex-col gap-4 pt-8">
      <p className="opacity-80">{t(`کارنامه‌ی ${name}`, `Report for ${name}`, `حصيلة ${name}`)}</p>
      {/* A line without a caption says its number itself. */}
      {first && (saved ?? caption) && (
        <p className="text-display font-black">
          <bdi>{saved ?? t(`${first.count}`, `${first.count}`, `${first.count}`)}</bdi>
        </p>
      )}
      <p className="text-body-large font-bold">
        {first
          ? saved
            ? t('واقعاً پس‌انداز کردی', 'actually saved', 'ادّخرتها فعلًا')
            : (caption ?? first.text)
          : value
            ? t('این ماه هنوز چیزی برای گفتن نیست', 'Nothing to report yet this month', 'لا شيء يُذكر بعد هذا الشهر')
            : !error && t('یه لحظه…', 'One moment…', 'لحظة…')}
      </p>
      {value && value.savedRial > 0 && (
        <ToneNoteRow
          icon="savings"
          text={t(
            'پس‌انداز واقعی از پیشنهادهای وارنو',
            'Real savings from Varnu’s suggestions',
            'ادّخار فعلي من اقتراحات وارنو',
          )}
          trailing={money.ofRials(value.savedRial)}
        />
      )}
      {value && value.minutesSaved > 0 && (
        <div className="pt-12">
          <ToneNoteRow
            icon="schedule"
            text={t(
              `حدود ${value.minutesSaved} دقیقه وقتت آزاد شد`,
              `About ${value.minutesSaved} ${value.minutesSaved === 1 ? 'minute' : 'minutes'} of your time freed`,
              `وفّر لك نحو ${value.minutesSaved} دقيقة`,
            )}
          />
        </div>
      )}
    </div>
  );
}

function Lines({ report: { lines } }: { report: MonthReport }) {
  const t = useTexts();
  // Reached only with an answer in hand, so an empty list means a month in which nothing was
  // counted, not one that is still loading.
  if (lines.length === 0) {
    return (
      <div className="rounded-16 border border-border bg-surface">
        <EmptyNotice
          message={t(
            'وقتی وارنو واقعاً کاری برات بکنه — مثلاً تراکنشی رو از پیامک بانک ثبت کنه یا سررسیدی رو زودتر یادت بندازه — اینجا می‌بینیش. عدد ساختگی نمی‌ذاریم.',
            'When Varnu actually does something for you — like recording a transaction from a bank SMS or reminding you of a due date early — you’ll see it here. We never make up numbers.',
            'عندما يفعل وارنو شيئًا لك فعلًا — كتسجيل معاملة من رسالة البنك أو تذكيرك بموعد مبكرًا — ستراه هنا. لا نضع أرقامًا مختلقة.',
          )}
          title={t(
            'کارنامه‌ی این ماه هنوز خالیه',
            'This month’s report is still empty',
            'حصيلة هذا الشهر ما زالت فارغة',
          )}
        />
      </div>
    );
  }
  // The code serves as the row's key here and for the icons of `MonthRow`, so a report is expected
  // to have each code once.
  return (
    <ul className="divide-y divide-divider rounded-16 border border-border bg-surface px-16 py-6">
      {lines.map(({ code, text }) => {
        const { icon, tone } = lineLook(code);
        return (
          <li className="capped-growth flex items-center gap-12 py-10 text-body font-semibold" key={code}>
            <IconTile icon={icon} size={36} tone={tone} />
            <span className="whole-words">{text}</span>
          </li>
        );
      })}
    </ul>
  );
}

/** A month that could not be fetched says nothing. */
function MonthRow({ month }: { month: YearMonth }) {
  const t = useTexts();
  const language = useLanguage();
  // Each row follows its own month, so one that arrives late or fails changes nothing in the
  // others.
  const { value, error } = useAtomValue(reportOf(month));
  // Only an error with no value hides the row; after a failed renewal, a value that is still held
  // stays on show.
  if (error && !value) return null;
  // Empty both while loading and for a month without lines, so the two share the neutral tile and
  // the muted text; only the words differ, chosen by `value`.
  const lines = value?.lines ?? [];
  // An empty summary gives way to the text of the first line, which surely exists there because
  // the length has just been tested. The row of small icons is hidden from screen readers, as they
  // would add no words to the text above.
  return (
    <div className="capped-growth flex gap-12 rounded-16 border border-border bg-surface p-14">
      <IconTile icon="calendar_month" size={36} tone={lines.length > 0 ? 'success' : 'neutral'} />
      <div className="whole-words">
        <h3 className="text-body-large font-extrabold">{formatJalaliMonthYear(month, language)}</h3>
        <p className={`text-body ${lines.length > 0 ? '' : 'text-text-muted'}`}>
          {!value
            ? t('یه لحظه…', 'One moment…', 'لحظة…')
            : lines.length > 0
              ? value.summary || lines[0]!.text
              : t('این ماه چیزی برای گفتن نبود', 'Nothing to report this month', 'لم يكن هناك ما يُذكر هذا الشهر')}
        </p>
        {lines.length > 0 && (
          <p aria-hidden="true" className="flex flex-wrap gap-6 pt-8">
            {lines.map(({ code }) => {
              // The same look as in `Lines`, so a kind of line keeps its icon and tone in both
              // places; here the tone colours the bare icon instead of a tile.
              const { icon, tone } = lineLook(code);
              return (
                <span key={code} style={{ color: readableColorOf(tone) }}>
                  <Icon name={icon} size={16} />
                </span>
              );
            })}
          </p>
        )}
      </div>
    </div>
  );
}
