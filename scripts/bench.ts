// Measures what a person feels, on the built app with a household of 50,000 transactions. Words on the command line
// choose figures by a part of their name.
import { firstWordTime } from './bench/assistant.ts';
import { evaluationHold } from './bench/evaluation.ts';
import { expenseRedraws, fullHomeTime } from './bench/home.ts';
import { firstDownload, keptWeight, lateLineTime } from './bench/kept.ts';
import { mailingHold } from './bench/mailings.ts';
import { longestHold, overviewAnswers } from './bench/management.ts';
import { marketRedraws, marketScrollTask } from './bench/market.ts';
import { monitorReportTime, noteTime } from './bench/monitor.ts';
import { world } from './bench/phones.ts';
import type { Reading } from './bench/readings.ts';
import { monthTime } from './bench/reports.ts';
import { restingHome } from './bench/rest.ts';
import { saveTime } from './bench/saving.ts';
import { sceneTask } from './bench/scenes.ts';
import { searchKeyTime } from './bench/search.ts';
import {
  homeTime,
  homeWeight,
  newestRowsTime,
  reportTime,
  signInTime,
  signInWeight,
  wholeListTime,
} from './bench/starts.ts';
import { chartTask, intakeRatio, intakeTask, scrollTask } from './bench/tasks.ts';

/**
 * One row of the table. Less is better for every figure: a value up to the goal meets it, so a
 * quantity that should be large has to be turned round before it fits in here.
 */
interface Figure {
  readonly name: string;
  readonly unit: string;
  readonly goal: number;
  /**
   * Called only when the row is chosen, so a figure that is left out costs no measuring. The value
   * has to come in the unit of its row, since nothing converts it later.
   */
  readonly measure: () => Promise<Reading>;
}

/**
 * Measured and printed from top to bottom. The names are also what the words on the command line
 * are matched against, so renaming a figure changes which words find it.
 */
const figures: readonly Figure[] = [
  { name: 'sign-in page: JavaScript over the wire', unit: 'KB', goal: 160, measure: signInWeight },
  { name: 'sign-in page: usable, everything slowed 4×', unit: 'ms', goal: 1500, measure: signInTime },
  { name: 'signed-in home: first row, everything slowed 4×', unit: 'ms', goal: 1000, measure: homeTime },
  { name: 'signed-in home: JavaScript before the first row', unit: 'KB', goal: 320, measure: homeWeight },
  { name: 'sign-in page: everything over the wire', unit: 'KB', goal: 263, measure: firstDownload },
  { name: 'kept on the phone', unit: 'MB', goal: 5.5, measure: keptWeight },
  { name: 'home, the line 3 s late: later than without one', unit: 'ms', goal: 100, measure: lateLineTime },
  { name: 'transactions: newest rows, slowed 4×', unit: 'ms', goal: 800, measure: newestRowsTime },
  { name: 'reports: the month, slowed 4×', unit: 'ms', goal: 1500, measure: reportTime },
  { name: 'assistant: first words of an answer', unit: 'ms', goal: 100, measure: firstWordTime },
  { name: 'a key in the search of transactions, slowed 4×', unit: 'ms', goal: 50, measure: searchKeyTime },
  { name: 'home untouched: processor time in a minute', unit: 's', goal: 1, measure: restingHome },
  { name: 'whole list of 50,000, everything slowed 4×', unit: 'ms', goal: 6000, measure: wholeListTime },
  { name: 'tap on Save to the new row', unit: 'ms', goal: 33, measure: saveTime },
  { name: 'report of another month, slowed 4×', unit: 'ms', goal: 100, measure: monthTime },
  { name: 'scrolling the list: longest task', unit: 'ms', goal: 50, measure: scrollTask },
  { name: 'scrolling 3,000 prices, slowed 4×: longest task', unit: 'ms', goal: 50, measure: marketScrollTask },
  { name: '3,000 prices move: tiles redrawn', unit: '', goal: 16, measure: marketRedraws },
  { name: 'home with every card: first screen, slowed 4×', unit: 'ms', goal: 1200, measure: fullHomeTime },
  { name: 'an expense: cards redrawn for nothing', unit: '', goal: 0, measure: expenseRedraws },
  { name: 'a painted scene moves, slowed 4×: longest task', unit: 'ms', goal: 16, measure: sceneTask },
  { name: 'drawing 1,000 points: longest task', unit: 'ms', goal: 16, measure: chartTask },
  { name: 'management reports: nine answers of the overview', unit: 'ms', goal: 300, measure: overviewAnswers },
  { name: 'management reports: a household waits at most', unit: 'ms', goal: 50, measure: longestHold },
  { name: 'a message to 600 people: a household waits at most', unit: 'ms', goal: 50, measure: mailingHold },
  { name: 'the assistant is evaluated: a household waits at most', unit: 'ms', goal: 50, measure: evaluationHold },
  { name: 'server monitor: noting a call', unit: 'ms', goal: 0.2, measure: noteTime },
  { name: 'server monitor: slowest report over 90 days', unit: 'ms', goal: 50, measure: monitorReportTime },
  { name: 'full pull of 50,000 over a bare bulk insertion', unit: '×', goal: 1.5, measure: intakeRatio },
  { name: 'full pull of 50,000: longest task on the page', unit: 'ms', goal: 50, measure: intakeTask },
];

/**
 * A figure runs when its name contains at least one of the words, with upper and lower case told
 * apart. For example, "assistant" chooses the first words of an answer and the evaluation, while
 * "monitor" chooses the two rows of the server monitor. Without words all of them run.
 */
const wanted = process.argv.slice(2);
let missed = 0;
for (const { name, unit, goal, measure } of figures) {
  if (wanted.length > 0 && !wanted.some((word) => name.includes(word))) continue;
  // Awaited one at a time, so that figures do not compete for the processor and spoil each other's
  // times. A measurement that throws ends the run, and the rows after it are not printed.
  const { value, mainly } = await measure();
  // Compared before rounding, and the goal itself still counts as met. A save of 33.04 ms is
  // printed as 33.0 against a goal of 33 and yet is missed. A goal of 0 allows not a single
  // needless redraw.
  const isMet = value <= goal;
  if (!isMet) missed++;
  // The spaces after "met" bring it to the six letters of "MISSED", which keeps the columns
  // aligned. Padding never cuts, so a name longer than 48 characters pushes its value to the
  // right.
  console.log(
    `${isMet ? 'met   ' : 'MISSED'}  ${name.padEnd(48)} ${value.toFixed(1).padStart(8)} ${unit}  (goal ${goal})`,
  );
  // The reading names its main cause in any case, but it is shown only where a goal was missed.
  if (!isMet) console.log(`        held back by: ${mainly}`);
}
console.log(missed === 0 ? 'Every goal is met.' : `${missed} missed.`);
// The inner await gets the world itself, the outer one waits until it has closed. This has to come
// before the exit below, which would cut off any closing still under way.
await (await world()).close();
// The servers that single figures started would keep it going.
process.exit();
