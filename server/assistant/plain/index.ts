import { debts } from './debts.ts';
import { dues } from './dues.ts';
import { owned } from './owned.ts';
import { plans } from './plans.ts';
import { single } from './single.ts';
import { spending } from './spending.ts';
import { toDo } from './to-do.ts';
import { told } from './told.ts';
import { toldDeals } from './told-deals.ts';
import { type Meant, saidBy, type Way } from './ways.ts';

const ways: ReadonlyMap<string, readonly Way[]> = new Map([
  ...spending,
  ...single,
  ...debts,
  ...dues,
  ...plans,
  ...owned,
  ...told,
  ...toldDeals,
  ...toDo,
]);

/** "مهمون داریم ببین گوشت این ماه چقد دادیم" is "این ماه چقدر برای گوشت خرج کردیم؟"; undefined for what has no plain words. */
export const inPlainWords = (meant: Meant): string | undefined => saidBy(ways.get(meant.form) ?? [], meant);
