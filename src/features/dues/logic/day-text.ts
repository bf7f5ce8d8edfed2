// The day as a mark for what happens once a day: 1403-7-5.
import { toJalali, type When } from '#core/model/jalali.ts';

export function dayText(when: When): string {
  const { year, month, day } = toJalali(when);
  return [year, month, day].join('-');
}
