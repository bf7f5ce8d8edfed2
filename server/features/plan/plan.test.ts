/*
 * Runs the plan, the recovery, the weekly check-in and the timeline through the server's own
 * routes, as a device would use them. Records are pushed first, and the answers that the server
 * derives from them are then compared with sums that can be done by hand. All tests share one
 * server, so each signs in with a mobile number of its own to get a household without the records
 * of the others. Amounts are pushed in tomans and answered in rials, which is why a factor of 10
 * runs through the expectations. Tests that depend on the day of a week or month set the clock
 * themselves.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { addJalaliMonths, isoDateText, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { liveThreeMonths, startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
// A clock that one test has set would otherwise go on into the next, where new Date() has to be
// the real day.
afterEach(() => vi.useRealTimers());
afterAll(() => world.app.close());

/**
 * Pushed amounts are tomans, answered ones are rials: 20 * million in a record comes back as 200 *
 * million.
 */
const million = 1e6;
const inTomans = { currencyId: tomanCurrencyId };
type Device = Awaited<ReturnType<typeof world.device>>;

/** In each of the last three months 60 million tomans came in and 15 went into a need; the rent of 20 is due today. */
async function household(mobile: string): Promise<Device> {
  const device = await world.device(mobile);
  await liveThreeMonths(device, { income: 60, spent: 15 });
  const today = new Date().toISOString();
  // Starting and due today, the rent falls into the present cycle and shows up among its
  // obligations.
  const rent = {
    title: 'Rent',
    mablagh: String(20 * million),
    startDate: today,
    nextRunAt: today,
    confirmMode: 'manual',
  };
  await device.push('create', 'recurring-transaction', 'rent', { ...rent, ...inTomans });
  return device;
}

/**
 * The fields in more come last, so a test can also replace the defaults, not just add an amount, a
 * plan or a deadline.
 */
const addGoal = (device: Device, id: string, more: object) =>
  device.push('create', 'hadaf', id, { onvan: id, vahedType: 'toman', vaziat: 'faal', ...more });

test('a month is divided out of what the household earns, and stays as the person confirmed it', async () => {
  const device = await household('09121110071');
  await addGoal(device, 'trip', { meghdar: String(90 * million), mahaneBarname: String(10 * million) });
  const ask = async () => (await device.send('/plan/month')).data;
  // Turns the answer into millions of tomans by key: 600 million rials become 60.
  const linesOf = (plan: { lines: { key: string; amountRial: number }[] }) =>
    Object.fromEntries(plan.lines.map(({ key, amountRial }) => [key, amountRial / 10 / million]));
  const plan = await ask();
  expect(plan).toMatchObject({ incomeRial: 600 * million, incomeBasis: 'median_regular', shortfallRial: 0 });
  // Of 60, the rent takes 20, food 15 and the trip its planned 10, which leaves 15 free.
  expect(linesOf(plan)).toEqual({ obligations: 20, 'need:food': 15, 'goal:trip': 10, free: 15 });

  const confirm = (toman: number) =>
    device.send('/plan/month', {
      allocations: [{ key: 'goal:trip', amountRial: toman * 10 * million }],
      confirmed: true,
    });
  // 26 for the trip would bring the sum to 20 + 15 + 26 = 61 out of 60 and is refused. With 12 it
  // is 47, and the plan is kept.
  expect((await confirm(26)).status).toBe(422);
  expect((await confirm(12)).data.saved).toMatchObject({ confirmed: true });
  // Only the line that was sent is kept. Food has no saved amount yet and goes on following the
  // proposal.
  expect((await ask()).saved.lines).toEqual([{ key: 'goal:trip', amountRial: 120 * million }]);

  // A phone that still shows the first plan changes another line.
  const shown = { 'goal:trip': 100 * million, 'need:food': 150 * million };
  // Lays the changed amounts over those of the first plan. Without changes it gives what the phone
  // had on its screen, which is sent as before.
  const linesWith = (amounts: object) =>
    Object.entries({ ...shown, ...amounts }).map(([key, amountRial]) => ({ key, amountRial }));
  // The trip is 100 million in both lists, so the phone did not touch it, and the 120 million
  // confirmed meanwhile must survive. Only food differs, with 140 against 150.
  const late = { allocations: linesWith({ 'need:food': 140 * million }), before: linesWith({}), confirmed: true };
  expect((await device.send('/plan/month', late)).status).toBe(200);
  expect(linesOf((await ask()).saved)).toEqual({ 'goal:trip': 12, 'need:food': 14 });
  // The same line is nobody's to overwrite unseen.
  const both = { allocations: linesWith({ 'goal:trip': 90 * million }), before: linesWith({}) };
  // Here the phone changes the trip from 100 to 90 while 120 is held. The request is refused, and
  // the answer carries the held amount so that the person can decide again.
  expect(await device.send('/plan/month', both)).toMatchObject({
    status: 409,
    present: { 'goal:trip': 120 * million },
  });
  // The progress is measured against the decided 120 million and not against the 100 million that
  // the goal's own plan proposes.
  const progress = (await device.send('/plan/month/progress')).data;
  expect(progress.lines.find(({ key }: { key: string }) => key === 'goal:trip')).toMatchObject({
    planRial: 120 * million,
    actualRial: 0,
  });
});

test('where obligations take the whole income, no need is called more than planned', async () => {
  const device = await household('09121110077');
  const today = new Date().toISOString();
  // With the rent of 20 this makes 90 million tomans due against an income of 60, so nothing is
  // left for food and its proposal is 0.
  const loan = { title: 'Loan', mablagh: String(70 * million), startDate: today, nextRunAt: today };
  await device.push('create', 'recurring-transaction', 'loan', { ...loan, confirmMode: 'manual', ...inTomans });
  const bread = { transactionType: 'hazine', categoryId: 'food', mablagh: '1040000', tarikh: today, ...inTomans };
  await device.push('create', 'transaction', 'bread', { ...bread, includeInReport: true });
  const { lines } = (await device.send('/plan/month/progress')).data;
  // Bread was bought, so food has been spent on against a plan of 0. It must not appear as 'over',
  // because nobody chose that 0.
  expect(lines.map(({ key }: { key: string }) => key)).toEqual(['obligations']);
});

test('a goal that misses its day is offered ways back in its own unit', async () => {
  const device = await household('09121110072');
  const deadline = addJalaliMonths(new Date(), 4);
  // No monthly plan is given, so the pace has to come from the deposits. After three of 10
  // million, 70 million are lacking, which takes seven months at that pace while the deadline is
  // four months away.
  await addGoal(device, 'trip', { meghdar: String(100 * million), tarikhHadaf: deadline.toISOString() });
  const [year, month] = [new Date().getFullYear(), new Date().getMonth()];
  for (const ago of [1, 2, 3]) {
    // The middle of each of the three months before this one, so the present cycle has no deposit
    // and actualRial stays 0. Date takes a negative month as one of the year before, so this also
    // works in January.
    const tarikh = new Date(year, month - ago, 15).toISOString();
    await device.push('create', 'hadaf-variz', `in ${ago}`, {
      hadafId: 'trip',
      tarikh,
      vahedType: 'toman',
      meghdar: String(10 * million),
    });
  }
  const { subject, options } = (await device.send('/plan/recovery?goal=trip')).data;
  expect(subject.behindRial).toBeGreaterThan(0);
  // The plan of the month says the same of it.
  const { lines } = (await device.send('/plan/month/progress')).data;
  expect(lines).toContainEqual(expect.objectContaining({ key: 'goal:trip', actualRial: 0, status: 'behind' }));
  const more = options.find(({ kind }: { kind: string }) => kind === 'add_monthly');
  // The goal is kept in tomans, so its patch holds a tenth of the amount told in rials, as text.
  expect(more.confirm).toMatchObject({ hadafId: 'trip', patch: { mahaneBarname: String(more.monthlyRial / 10) } });
  const later = options.find(({ kind }: { kind: string }) => kind === 'move_deadline');
  // Pushed just as the server offered it. Once the date has moved, the goal is no longer behind
  // and no ways are left to offer.
  await device.push('update', 'hadaf', 'trip', later.confirm.patch);
  expect((await device.send('/plan/recovery?goal=trip')).data.options).toEqual([]);
  expect((await device.send('/plan/recovery?goal=gone')).status).toBe(422);
});

test('whoever puts in the share of each month is still behind if it is too little for the day', async () => {
  const device = await world.device('09121110076');
  const deadline = addJalaliMonths(new Date(), 4).toISOString();
  // Two deposits of 10 leave 180 of the 200 million, and four more months at 10 bring just 40.
  // This month's share is in, yet the date cannot be kept, so the action is the recovery and not
  // another deposit.
  const [meghdar, mahaneBarname] = [String(200 * million), String(10 * million)];
  await addGoal(device, 'trip', { meghdar, mahaneBarname, tarikhHadaf: deadline });
  for (const ago of [1, 0]) {
    const put = { hadafId: 'trip', tarikh: addJalaliMonths(new Date(), -ago).toISOString(), vahedType: 'toman' };
    await device.push('create', 'hadaf-variz', `in ${ago}`, { ...put, meghdar: mahaneBarname });
  }
  const { goals, action } = (await device.send('/checkin/week')).data;
  expect(goals).toMatchObject([{ status: 'behind', isShort: false }]);
  expect(action.code).toBe('recovery');
});

test('the weekly look back speaks first of what is overdue', async () => {
  const device = await household('09121110078');
  await addGoal(device, 'trip', { meghdar: String(90 * million), mahaneBarname: String(10 * million) });
  const codeNow = async () => (await device.send('/checkin/week')).data.action;
  // With nothing overdue, the goal's deposit is what the week asks for. This shows that the debt
  // added below takes its place.
  expect((await codeNow()).code).toBe('goal.deposit');
  // 86,400,000 milliseconds are one day, so the debt was due yesterday.
  const sarResid = new Date(Date.now() - 86_400_000).toISOString();
  // All of it, though some lies ready on another account.
  for (const noe of ['card', 'deposit'])
    await device.push('create', 'hesab-banki', noe, { name: noe, noe, mojodiAvaliye: '300000', ...inTomans });
  // The two accounts hold 300,000 each and the debt is 800,000. The text has to name the full 800,
  // not what is left after the money on the account is taken off.
  const debt = { no: 'bedehi', mablagh: '800000', sarResid, hesabBankiId: 'deposit', ...inTomans };
  await device.push('create', 'talab', 'babak', debt);
  const late = { code: 'dues.late', route: '/app/talab/babak', text: expect.stringContaining('800') };
  expect(await codeNow()).toMatchObject(late);
});

test('a goal is behind in the plan once the day has passed on which it got something last month', async () => {
  // Only Date is replaced. Timers keep running, so the requests to the server can finish. The
  // 72,000,000 milliseconds put the clock 20 hours after the start of the Jalali day.
  const at = (day: number) => vi.useFakeTimers({ toFake: ['Date'], now: +jalaliToDate(1405, 12, day) + 72_000_000 });
  at(20);
  const mobile = '09121110089';
  const device = await household(mobile);
  const [meghdar, mahaneBarname] = [String(90 * million), String(10 * million)];
  await addGoal(device, 'trip', { meghdar, mahaneBarname });
  // Paid in on the 27th of month 11, so the next deposit is awaited on the 27th of month 12: the
  // 20th is before that day and the 28th is after it. The goal has no deadline, so only the
  // calendar can put it behind.
  const put = { hadafId: 'trip', tarikh: jalaliToDate(1405, 11, 27).toISOString(), vahedType: 'toman' };
  await device.push('create', 'hadaf-variz', 'in', { ...put, meghdar: mahaneBarname });
  // Signs in anew with the same mobile after moving the clock, and so reaches the household that
  // was set up before.
  const statusOn = async (day: number) => {
    at(day);
    const { lines } = (await (await world.device(mobile)).send('/plan/month/progress')).data;
    return lines.find(({ key }: { key: string }) => key === 'goal:trip').status;
  };
  // The elements are awaited from left to right, so the clock goes from the 20th to the 28th and
  // not back.
  expect([await statusOn(20), await statusOn(28)]).toEqual(['on_track', 'behind']);
});

test('a week can be looked back on two days after its end, makes a row, and can be taken back', async () => {
  // The time has no zone, so it is read as local time, and the step over midnight below is a local
  // one.
  const at = (time: string) => vi.useFakeTimers({ toFake: ['Date'], now: new Date(`2027-01-${time}`) });
  // A Sunday, shortly before midnight.
  at('10T23:40');
  const device = await world.device('09121110073');
  const mark = async (done: boolean) => (await device.send('/checkin/week', { done })).data;
  // A week runs from Saturday to Friday. On Sunday the 10th the one that ended on Friday the 8th
  // can still be marked.
  const ended = { from: '2027-01-02', to: '2027-01-08' };
  expect((await device.send('/checkin/week')).data).toMatchObject({ week: ended, done: false, streakWeeks: 0 });
  expect(await mark(true)).toMatchObject({ week: ended, done: true, streakWeeks: 1 });
  // Half an hour later the two days are over and the present week is asked about. It is not done
  // yet, but the row from the week before still counts 1.
  at('11T00:10');
  expect((await device.send('/checkin/week')).data).toMatchObject({ done: false, streakWeeks: 1 });
  expect(await mark(true)).toMatchObject({ done: true, streakWeeks: 2 });
  // Taking the mark back removes the present week alone, so the row falls from 2 to 1 and not to
  // 0.
  expect(await mark(false)).toMatchObject({ done: false, streakWeeks: 1 });
});

test('who comes on a Saturday looks at their first week, not at the one before', async () => {
  // The 9th is a Saturday, on which the week before could still be looked back on. The first
  // purchase is from today, so that week has nothing of this household in it.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-09T20:00') });
  const device = await world.device('09121110079');
  const bought = { transactionType: 'hazine', mablagh: '90000', tarikh: new Date().toISOString(), ...inTomans };
  await device.push('create', 'transaction', 'bread', bought);
  expect((await device.send('/checkin/week')).data.week.from).toBe('2027-01-09');
});

test.each([
  [4, 'After a few weeks we can compare.'],
  [34, 'Too little is written down to compare it.'],
])('a week with a single purchase, %d days after the first one: %s', async (age, text) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-02-05T12:00') });
  // The age goes into the number so that the two rows do not share a household and its purchases.
  const device = await world.device(`09121110${100 + age}`);
  // The purchases lie today and on each day from age down to 4 days ago. For 4 that is just today
  // and 4 days ago; for 34 it is today and 31 earlier days.
  for (const ago of [0, ...Array.from({ length: age - 3 }, (_, day) => age - day)]) {
    const tarikh = new Date(Date.now() - ago * 86_400_000).toISOString();
    const bought = { transactionType: 'hazine', mablagh: '90000', tarikh, ...inTomans, includeInReport: true };
    await device.push('create', 'transaction', `${ago} days ago`, bought);
  }
  expect((await device.send('/checkin/week')).data.number.text).toBe(text);
});

test('the timeline names the day on which the goal is reached, and saving more brings it nearer', async () => {
  const device = await household('09121110074');
  await addGoal(device, 'trip', { meghdar: String(90 * million) });
  const last = addJalaliMonths(new Date(), -1);
  const tarikh = last.toISOString();
  const put = { hadafId: 'trip', tarikh, vahedType: 'toman', meghdar: String(10 * million) };
  await device.push('create', 'hadaf-variz', 'in', put);
  const deadline = addJalaliMonths(new Date(), 3).toISOString();
  await addGoal(device, 'just begun', { meghdar: String(30 * million), tarikhHadaf: deadline });
  const { events, capacityRial } = (await device.send('/timeline?years=2')).data;
  // Eight more, the first this month.
  const reached = addJalaliMonths(last, 8);
  const eta = events.find(({ kind }: { kind: string }) => kind === 'goal_eta');
  expect(eta).toMatchObject({ date: isoDateText(reached), status: 'on_track' });
  // A goal with a deadline but no deposits has no pace to judge it by, so it is told as 'info' and
  // not as at risk.
  expect(events).toContainEqual(expect.objectContaining({ refId: 'just begun', status: 'info' }));
  // 45 million tomans in rials: the income of 60 less the 15 spent on the need. The rent that is
  // due today is not taken off.
  expect(capacityRial).toBe(450 * million);
  const nowruz = events.filter(({ kind }: { kind: string }) => kind === 'nowruz').map(({ id }: { id: string }) => id);
  expect(nowruz.slice(0, 2)).toEqual([1, 2].map((ahead) => `nowruz:${toJalali(new Date()).year + ahead}`));

  const ask = async (monthlyDeltaRial: number) =>
    (await device.send('/timeline/whatif', { monthlyDeltaRial, target: 'hadaf:trip', years: 2 })).data.events[0];
  // 100 million rials are 10 million tomans, which doubles the pace to 20. The lacking 80 then
  // take four months and not eight, about 120 days less. Taking the same amount away leaves a pace
  // of 0, which never gets there, so there is no new date.
  expect((await ask(100 * million)).shiftDays).toBeLessThan(-100);
  expect(await ask(-100 * million)).toMatchObject({ id: eta.id, newDate: null, newStatus: 'at_risk' });
});

test('a rent is renewed a year after it last went up, in each year of the timeline; of a new one nobody knows', async () => {
  const device = await world.device('09121110075');
  const now = new Date();
  const rent = { mablagh: '20000000', startDate: now.toISOString(), nextRunAt: now.toISOString(), ...inTomans };
  for (const id of ['Rent', 'Rent of the shop']) {
    await device.push('create', 'recurring-transaction', id, { ...rent, title: id });
  }
  // The index runs from 0 to 3, so the payments lie four, three, two and one months back. The rent
  // rose from 16 to 20 million with the third of them, two months ago.
  for (const [ago, mablagh] of [16, 16, 20, 20].entries()) {
    const tarikh = addJalaliMonths(now, ago - 4).toISOString();
    const paid = { transactionType: 'hazine', tarikh, mablagh: `${mablagh}000000`, includeInReport: true, ...inTomans };
    await device.push('create', 'transaction', `${ago}`, { ...paid, recurringTransactionId: 'Rent of the shop' });
  }
  const { events } = (await device.send('/timeline?years=5')).data;
  const renewals = events.filter(({ kind }: { kind: string }) => kind === 'rent_renewal');
  // Counted from the rise two months ago, the renewals come after 10, 22, 34, 46 and 58 months,
  // all within the five years. The plain 'Rent' has no payments to show a rise, so it gives none.
  expect(renewals.map(({ refId, date }: { refId: string; date: string }) => [refId, date])).toEqual(
    [1, 2, 3, 4, 5].map((years) => [
      'Rent of the shop',
      isoDateText(addJalaliMonths(addJalaliMonths(now, -2), 12 * years)),
    ]),
  );
});

test('a cheque that is still open takes nothing off the rent that was paid', async () => {
  const device = await household('09121110081');
  const rent = { mablagh: String(20 * million), tarikh: new Date().toISOString(), recurringTransactionId: 'rent' };
  const card = { name: 'Card', noe: 'card', mojodiAvaliye: String(900 * million), ...inTomans };
  await device.push('create', 'hesab-banki', 'card', card);
  // The payment names the recurring rent and the day on which it was due, which ties it to this
  // cycle's obligation.
  const paid = { ...rent, recurringDueAt: rent.tarikh, transactionType: 'hazine', hesabBankiId: 'card', ...inTomans };
  await device.push('create', 'transaction', 'paid', paid);
  const cheque = { mablagh: String(8 * million), tarikhSarRasid: new Date().toISOString(), ...inTomans };
  await device.push('create', 'chek', 'school', { ...cheque, hesabBankiId: 'card' });
  const { lines } = (await device.send('/plan/month/progress')).data;
  // The whole rent of 20 million tomans counts as paid, though the cheque of 8 million could be
  // met from the card. The cheque is still open, so the line is on track and not done.
  expect(lines[0]).toMatchObject({ key: 'obligations', actualRial: 200 * million, status: 'on_track' });
});
