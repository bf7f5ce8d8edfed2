// The days on which the country does not work: payslips pay more for them.
import { useAtomValue } from 'jotai';
import { formatJalaliDateLong, toJalali } from '#core/model/jalali.ts';
import { OfficialHoliday } from '#core/model/records/official-holiday.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { todayProvider } from '#core/state/today.ts';
import { dayText, type EditedRecords, RecordsPage } from '../../common/index.ts';

/**
 * The title and the date are both required in the form, but the row still copes with a record that
 * has no date. Days are kept as plain dates, and the Jalali calendar comes in only where they are
 * shown or filtered.
 */
const holidays: EditedRecords<OfficialHoliday> = {
  path: 'official-holiday',
  right: 'official_holiday',
  table: 'official-holiday',
  record: OfficialHoliday,
  // An absent date is passed on as it is and never reaches the formatter, so the row then has its
  // title alone.
  row: ({ title, holidayDate }, _t, language) => ({
    face: 'event_busy',
    title,
    detail: holidayDate && formatJalaliDateLong(holidayDate, language),
  }),
  empty: {
    icon: 'event_busy',
    title: ['تعطیلی ثبت نشده', 'No holidays yet', 'لا توجد عطل بعد'],
    message: [
      'تعطیلات رسمی سال را اضافه کنید',
      'Add the public holidays of the year.',
      'أضف العطل الرسمية لهذا العام.',
    ],
  },
  deleting: { done: ['تعطیلی حذف شد', 'Holiday deleted', 'تم حذف العطلة'], policy: 'undoOnly' },
  form: {
    new: ['تعطیلی جدید', 'New holiday', 'عطلة جديدة'],
    edit: ['ویرایش تعطیلی', 'Edit holiday', 'تعديل العطلة'],
    // A function and not a ready object, so that the clock is read when a form starts. A fixed
    // value would be worked out once, as the module loads, and would go stale in an app left open
    // past midnight.
    start: () => ({ holidayDate: dayText(now()) }),
    fields: [
      { kind: 'text', name: 'title', label: words.title, required: true },
      { kind: 'date', name: 'holidayDate', label: words.date, required: true },
    ],
  },
};

/** The page opens with this year: the first ones lie years back. */
export function HolidaysScreen() {
  // The year is the Jalali one, taken from the provider of today, so the choice moves on when that
  // provider changes.
  const { year } = toJalali(useAtomValue(todayProvider));
  // Two years back and one ahead: in 1403 the segments are 1401, 1402, 1403 and 1404. Each becomes
  // a key whose label is the same digits in all three languages. Keys that look like whole numbers
  // are listed in ascending order by JavaScript, so the segments would stay sorted even if this
  // list were not.
  const years = [year - 2, year - 1, year, year + 1].map((one) => `${one}`);
  return (
    <RecordsPage
      chosen={{ year: `${year}` }}
      filters={[
        {
          kind: 'segments',
          key: 'year',
          label: ['سال', 'Year', 'السنة'],
          options: Object.fromEntries(years.map((one) => [one, [one, one, one] as const])),
          isAbove: true,
        },
      ]}
      query={{ sort: 'holidayDate' }}
      records={holidays}
    />
  );
}
