// A road that began before midnight would meet new dues, and perhaps another month, on its way: it begins after it.
import { setTimeout } from 'node:timers/promises';
import { startOfDay } from '#core/model/day-number.ts';

/** More than most roads take on a busy machine. */
const longest = 5 * 60_000;

const left = +startOfDay(Date.now(), 1) - Date.now();
if (left < longest) await setTimeout(left);
