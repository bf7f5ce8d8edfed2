// The one way to ask for a day. Its wheels come when somebody asks for one.
import { jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { now } from '#core/platform/phone.ts';
import { showAppSheet } from '../messages/sheets.ts';
import type { Day } from './jalali-date-sheet.tsx';

/**
 * The picked day at midnight, local time; nothing when the sheet was left without a choice.
 * @param title what is asked, where no field says it
 */
export async function showJalaliDatePicker(initial: Date = new Date(now()), title?: string): Promise<Date | undefined> {
  const { JalaliDateSheet } = await import('./jalali-date-sheet.tsx');
  const picked = await showAppSheet<Day>((close) => (
    <JalaliDateSheet initialDate={toJalali(initial)} onPicked={close} title={title} />
  ));
  return picked && jalaliToDate(picked.year, picked.month, picked.day);
}
