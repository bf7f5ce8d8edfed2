/*
 * Draws a table of daily figures with one pressable row per day, and opens a sheet with the users
 * of the day that was pressed. DailyCard gives dailyProvider to ReportView and draws from the days
 * handed back; an empty list gives Nothing instead of a bare header. The header and the rows share
 * one grid template and one list of headings, so the order of columns has to agree between them. A
 * press passes the plain day string to DaySheet, which words its title from it and hands it on
 * unchanged to DayUsers.
 */
import { Button } from 'react-aria-components/Button';
import { dayNumber } from '#core/model/day-number.ts';
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { now } from '#core/platform/phone.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { ReportView } from '../../../common/index.ts';
import type { DailyStats } from '../../logic/reports.ts';
import { countText, dayText, unknownFigure } from '../../logic/texts.ts';
import { dailyProvider } from '../../store/reports.ts';
import { Nothing, Remark } from '../pieces.tsx';
import { DayUsers } from '../users/day-users.tsx';
import { useWriting } from '../writing.ts';

/**
 * The slice takes the front of the list, so the remark about the last 30 days holds as long as the
 * report comes newest first. With exactly 30 days there is no remark.
 */
const mostShown = 30;
/**
 * Five tracks, one for each entry of heads and of cells; a new column has to be added in all three
 * places.
 */
const columns = 'grid w-full grid-cols-[3fr_2fr_2fr_2fr_2fr] items-center gap-4 text-start';

export function DailyCard() {
  const writing = useWriting();
  const { t } = writing;
  const title = t('آمار روزانه', 'Day by day', 'يومًا بيوم');
  // These words are also the React keys of the header and of the cells, so within one language no
  // two may be the same.
  const heads = [
    t('روز', 'Day', 'اليوم'),
    t('درخواست', 'Requests', 'الطلبات'),
    t('خطا', 'Errors', 'الأخطاء'),
    t('کاربر', 'Users', 'المستخدمون'),
    t('اوج', 'Peak', 'الذروة'),
  ];
  return (
    <TitledCard
      accentIcon
      icon="calendar_month"
      subtitle={t('روی یک روز بزن تا کاربرانش را ببینی', 'Tap a day to see its users', 'اضغط على يوم لترى مستخدميه')}
      title={title}
    >
      <ReportView report={dailyProvider} title={title}>
        {(days) =>
          days.length === 0 ? (
            <Nothing />
          ) : (
            <>
              <div aria-hidden="true" className={`${columns} pb-4 text-label-small text-text-muted`}>
                {heads.map((head) => (
                  <span className="truncate" key={head}>
                    {head}
                  </span>
                ))}
              </div>
              <div className="flex flex-col divide-y divide-border">
                {days.slice(0, mostShown).map((day) => (
                  <DayRow day={day} heads={heads} key={day.day} />
                ))}
              </div>
              {days.length > mostShown && (
                <Remark>
                  {t(
                    `${mostShown} روز اخیر از ${days.length} روز`,
                    `The last ${mostShown} of ${days.length} days`,
                    `آخر ${mostShown} من ${days.length} أيام`,
                  )}
                </Remark>
              )}
            </>
          )
        }
      </ReportView>
    </TitledCard>
  );
}

const errorTone = ({ serverErrors, requests }: DailyStats) => {
  // An unknown or zero error count and a day without requests give 0 and thus no colour, which
  // also avoids dividing by zero. 3 errors in 100 requests are 3 percent and a warning; 5 in 100
  // are already danger.
  const percent = serverErrors && requests > 0 ? (100 * serverErrors) / requests : 0;
  return percent >= 5 ? 'text-danger' : percent >= 2 ? 'text-warning' : '';
};

function DayRow({ day, heads }: { day: DailyStats; heads: readonly string[] }) {
  const writing = useWriting();
  const { language } = writing;
  const { requests, serverErrors, uniqueUsers, peakHour } = day;
  // A time without a zone is read as local time, while a bare date would be read as UTC and fall
  // on the day before west of Greenwich. Noon also stays clear of clock changes around midnight.
  const date = new Date(`${day.day}T12:00:00`);
  const isToday = dayNumber(date) === dayNumber(now());
  // The place in this list carries meaning: the first cell is the date and is spoken without a
  // heading, and the one at index 2 gets the error colour. A null shows as unknown, while 0 errors
  // or hour 0 are real figures, the latter shown as 00:00.
  const cells = [
    formatJalaliDateShort(date, now(), language),
    countText(requests, writing),
    serverErrors === null ? unknownFigure : countText(serverErrors, writing),
    countText(uniqueUsers, writing),
    peakHour === null ? unknownFigure : localizedDigits(`${String(peakHour).padStart(2, '0')}:00`, language),
  ];
  const show = () => {
    tick();
    void showAppSheet(() => <DaySheet day={day.day} />);
  };
  // The visible header is hidden from screen readers, so the row speaks its own headings: the
  // date, then “Requests 120”, “Errors 3” and so on.
  return (
    <Button
      aria-label={cells.map((cell, index) => (index === 0 ? cell : `${heads[index]} ${cell}`)).join(', ')}
      className={`${columns} min-h-44 rounded-8 py-8 text-caption font-bold data-pressed:bg-surface-muted ${isToday ? 'bg-primary/8 text-primary' : ''}`}
      onPress={show}
    >
      {cells.map((cell, index) => (
        <span className={index === 2 ? errorTone(day) : ''} key={heads[index]}>
          {cell}
        </span>
      ))}
    </Button>
  );
}

function DaySheet({ day }: { day: string }) {
  const writing = useWriting();
  const { t } = writing;
  const date = dayText(day, writing);
  return (
    <AppSheetFrame title={t(`کاربران ${date}`, `Users of ${date}`, `مستخدمو ${date}`)}>
      <DayUsers day={day} />
    </AppSheetFrame>
  );
}
