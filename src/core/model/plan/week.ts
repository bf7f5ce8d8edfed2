// The weeks of a household begin on Saturday.
import { startOfDay } from '../day-number.ts';
import { toJalali, type When } from '../jalali.ts';

export const weekStart = (today: When): Date => startOfDay(today, 1 - toJalali(today).weekday);
