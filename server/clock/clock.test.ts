/*
 * Moves a running server through chosen stretches of time and compares what a household is told
 * with what it should hear: dues, reminders, goals, weekly summaries and budgets. Each test has a
 * household under its own mobile number, so tests can share the server without hearing each
 * other's news. Most stretches are passed by hand, without waiting; the last test runs the real
 * clock on faked timers. Within a test the order of the stretches matters, because what was told
 * once is not told again.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startOfDay } from '#core/model/day-number.ts';
import { toJalali } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { startServer } from '#server/testing.ts';
import { letTimePass, startClock } from './clock.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

/** In Iran, in January 2027. */
const at = (day: number, time: string) => new Date(`2027-01-${String(day).padStart(2, '0')}T${time}:00+03:30`);
/**
 * Amounts in these records are Toman; without a currency they would not read as such in the
 * messages.
 */
const inTomans = { currencyId: tomanCurrencyId };

async function household(mobile: string) {
  const device = await world.device(mobile);
  return {
    ...device,
    /** What it is told between the two moments, the newest last. */
    async hear(after: Date, until: Date) {
      // Titles come in the language of the device's request, so the English ones are compared
      // below.
      const told = async (): Promise<{ id: string; event: string; title: string }[]> =>
        (await device.send('/notification?sort=createdAt')).data.data;
      // What was there before is remembered by id, so that only news of this stretch is returned,
      // even when its title is an old one.
      const before = new Set((await told()).map(({ id }) => id));
      letTimePass(world.server, { after: +after, until: +until });
      const news = (await told()).filter(({ id }) => !before.has(id));
      // What the story suggests beside it is no reminder.
      return news.filter(({ event }) => event !== 'helpful.action').map(({ title }) => title);
    },
  };
}

test('dues are announced on their days at the hour that was chosen, once, and once when they are late', async () => {
  const { push, send, hear } = await household('09121110071');
  const due = { tarikhSarRasid: at(10, '00:00').toISOString(), mablagh: '24000000', ...inTomans };
  // To be reminded three days before and on the day itself, that is on 7 and 10 January.
  await push('create', 'chek', 'school', { ...due, tarafHesabName: 'School', yadavariRuzha: ['3', '0'] });
  // Already cashed, so it must not turn up in any of the stretches below.
  await push('create', 'chek', 'paid', { ...due, vaziat: 'vosul_shode' });
  await push('create', 'recurring-transaction', 'rent', {
    title: 'Rent',
    mablagh: '5',
    startDate: at(12, '00:00').toISOString(),
    nextRunAt: at(12, '00:00').toISOString(),
    confirmMode: 'manual',
  });

  // Nine o'clock is the hour unless another one was chosen, and a minute earlier is too early.
  expect(await hear(at(7, '08:00'), at(7, '08:59'))).toEqual([]);
  // The end of a stretch belongs to it: nine o'clock sharp is enough.
  expect(await hear(at(7, '08:59'), at(7, '09:00'))).toEqual(['Cheque “School” is due in 3 days']);
  // The same minute passes again, as after a restart, and the cheque is not announced twice.
  expect(await hear(at(7, '08:59'), at(7, '09:30'))).toEqual([]);
  const { data } = await send('/notification');
  expect(data.data[0]).toMatchObject({
    event: 'chek.due',
    message: '24,000,000 Toman to pay — 20 Dey 1405',
    payload: { kind: 'chek', id: 'school', chekId: 'school', daysLeft: 3, dueDate: '2027-01-10' },
  });
  // Whoever reads the app in another language now reads old news in it, too.
  expect((await send('/notification', undefined, { lang: 'fa' })).data.data[0].title).toBe(
    'چک «School» ۳ روز دیگر سررسید می‌شود',
  );
  // Rent is due on the 12th, so its three days begin on the 9th. The cheque has no reminder
  // between its third day and the day itself.
  expect(await hear(at(8, '08:00'), at(9, '20:00'))).toEqual(['“Rent” is due in 3 days']);
  // The server slept for days: it tells how things stand now.
  expect(await hear(at(9, '20:00'), at(12, '20:00'))).toEqual(['Cheque “School” is overdue', '“Rent” is due today']);
  // Whoever said "not yet" is not told that it is late.
  const answer = { answer: 'not_yet', dueDate: at(12, '00:00').toISOString() };
  // The answer names the due date that it is meant for.
  await send('/recurring-transaction/confirm/rent', answer);
  expect(await hear(at(12, '20:00'), at(20, '20:00'))).toEqual([]);
});

test('who has not said that last month’s rent was paid is reminded of this month’s', async () => {
  const { push, hear } = await household('09121110086');
  // 31 Shahrivar 1405.
  const first = new Date('2026-09-22T00:00:00+03:30').toISOString();
  // The payment stands at its first date and is never confirmed here, so the next one has to be
  // reckoned from the dates and not from an answer.
  const dates = { startDate: first, nextRunAt: first };
  await push('create', 'recurring-transaction', 'rent', {
    title: 'Rent',
    mablagh: '5',
    ...dates,
    confirmMode: 'manual',
  });
  // Noon to noon, so each stretch holds nine o'clock once. The due of the 31st falls on 30 Mehr,
  // which is 22 October.
  const october = (day: number) => new Date(`2026-10-${day}T12:00:00+03:30`);
  // Mehr has 30 days.
  expect(await hear(october(18), october(19))).toEqual(['“Rent” is due in 3 days']);
  expect(await hear(october(21), october(22))).toEqual(['“Rent” is due today']);
  expect(await hear(october(22), october(23))).toEqual(['“Rent” is overdue']);
});

test('an hour that was over when it was chosen still announces the day', async () => {
  const { push, send, hear } = await household('09121110084');
  // This test uses today's real date, since the chosen hour has to be over at the moment of
  // choosing.
  const now = Date.now();
  await push('create', 'chek', 'rent', {
    tarikhSarRasid: startOfDay(now).toISOString(),
    mablagh: '5',
    tarafHesabName: 'Rent',
    yadavariRuzha: ['0'],
    ...inTomans,
  });
  const routines: { id: string; kind: string }[] = (await send('/reminder/daily')).data.data;
  const { id } = routines.find(({ kind }) => kind === 'due')!;
  // Midnight has passed at whatever time of day the test runs.
  await send(`/reminder/daily/edit/${id}`, { timeOfDay: '00:00' });
  // The stretch starts a millisecond before the test did, so midnight lies outside it; the cheque
  // is announced all the same.
  expect(await hear(new Date(now - 1), new Date(Date.now() + 1))).toEqual(['Cheque “Rent” is due today']);
});

test('what others owe is to receive; a settled debt, an auto payment and a loan without reminder are silent', async () => {
  const { push, hear, send } = await household('09121110072');
  await push('create', 'contract', 'reza', { firstName: 'Reza' });
  const debt = { mablagh: '9', mokhatabId: 'reza', sarResid: at(10, '12:00').toISOString(), ...inTomans };
  await push('create', 'talab', 'lent', { ...debt, no: 'talab' });
  // Four of nine are paid back, so the message below speaks of five.
  await push('create', 'talab-pardakht', 'part', {
    talabId: 'lent',
    mablagh: '4',
    tarikh: at(1, '12:00').toISOString(),
  });
  // Paid back in full by the next record, so nothing is left to remind of.
  await push('create', 'talab', 'settled', debt);
  await push('create', 'talab-pardakht', 'all', {
    talabId: 'settled',
    mablagh: '9',
    tarikh: at(1, '12:00').toISOString(),
  });
  const dates = { startDate: at(10, '00:00').toISOString(), nextRunAt: at(10, '00:00').toISOString() };
  // It has no confirmMode, unlike the manual ones above, and so asks nothing of anybody.
  await push('create', 'recurring-transaction', 'auto', { title: 'Auto', mablagh: '5', ...dates });
  // Two loans that differ only in title and reminder: what is heard of "Car" and not of "Quiet" is
  // due to the switch alone.
  const loan = (enableReminder: boolean) => ({
    title: enableReminder ? 'Car' : 'Quiet',
    aghsatType: 'banki',
    mablaghKol: '20',
    ...inTomans,
    aghsatBanki: { teadadAghsat: 2, mablahgEachAghsat: '10', tarikhAvalinSarresid: dates.startDate, enableReminder },
  });
  await push('create', 'aghsat', 'car', loan(true));
  await push('create', 'aghsat', 'quiet', loan(false));

  expect(await hear(at(7, '00:00'), at(7, '12:00'))).toEqual([
    'Installment “Car” is due in 3 days',
    'What Reza owes you is due in 3 days',
  ]);
  expect((await send('/notification')).data.data.map(({ message }: { message: string }) => message)).toContain(
    '5 Toman to receive — 20 Dey 1405',
  );
  // The phone itself tells of a bank’s installment on its day.
  expect(await hear(at(10, '00:00'), at(10, '12:00'))).toEqual(['What Reza owes you is due today']);
});

test('the charge of a building that is a recurring payment, too, is told once; another one is told beside it', async () => {
  const { push, send, hear } = await household('09121110085');
  const { data: house } = await send('/building', { name: 'Yas', address: 'Vanak', plaque: '12', unitCount: 1 });
  const { data: unit } = await send(`/building/${house.id}/unit`, { unitNumber: 1 });
  // The owner has the household's own number, so the one who runs the building is also the one who
  // pays.
  await send(`/building/unit/assign-owner/${unit.id}`, { mobile: '09121110085' });
  // The invitation is the only news so far, and its payload holds the code to accept it.
  const [{ payload: invitation }] = (await send('/notification')).data.data;
  await send(`/building/unit-invite/${invitation.inviteCode}/claim`, {});
  const { data: category } = await send(`/building/${house.id}/transaction-category`, { name: 'Lift', type: 'hazine' });
  // Split equally over a single unit, so the owner bears the whole amount.
  const charge = (mablagh: string, day: number) =>
    send(`/building/${house.id}/transaction`, {
      categoryId: category.id,
      mablagh,
      type: 'hazine',
      distributionType: 'equal',
      payerType: 'owner',
      units: [],
      tarikh: at(1, '12:00').toISOString(),
      dueDate: at(day, '12:00').toISOString(),
    });
  // Building charges are in rials: this one is 450,000 Toman, as much as the monthly payment below
  // and due on the same day. The second is 900,000 Toman and has no such twin.
  await charge('4500000', 10);
  await charge('9000000', 10);
  await push('create', 'recurring-transaction', 'monthly', {
    title: 'Monthly charge',
    mablagh: '450000',
    ...inTomans,
    confirmMode: 'manual',
    startDate: at(10, '00:00').toISOString(),
    nextRunAt: at(10, '00:00').toISOString(),
  });

  // Three dues, but two announcements: the charge with the twin is told as the monthly payment.
  expect(await hear(at(7, '00:00'), at(7, '12:00'))).toEqual([
    'The charge of “Yas” is due in 3 days',
    '“Monthly charge” is due in 3 days',
  ]);
  const told: { title: string; message: string }[] = (await send('/notification')).data.data;
  const ofYas = told.find(({ title }) => title.startsWith('The charge of “Yas”'));
  // The amount shows which charge was left out; both would have had the same title.
  expect(ofYas!.message).toBe('900,000 Toman to pay — 20 Dey 1405');
});

test('a dated reminder rings once, and again when it is set for another time', async () => {
  const { send, hear } = await household('09121110073');
  const { data } = await send('/reminder/custom', { title: 'Insurance', at: at(5, '10:15').toISOString() });
  const doneAt = async () => (await send('/reminder/custom')).data.data[0].doneAt;
  expect(await hear(at(5, '10:00'), at(5, '10:14'))).toEqual([]);
  expect(await hear(at(5, '10:14'), at(5, '10:15'))).toEqual(['Insurance']);
  // The stretch covers 10:15 once more, but the reminder has rung for that time.
  expect(await hear(at(5, '10:14'), at(5, '10:16'))).toEqual([]);
  expect(await doneAt()).toBe(at(5, '10:15').toISOString());
  // Another title does not open a reminder again that is done; another time, as below, does.
  await send(`/reminder/custom/edit/${data.id}`, { title: 'Car insurance' });
  expect(await doneAt()).toBeDefined();
  await send(`/reminder/custom/edit/${data.id}`, { at: at(6, '10:15').toISOString() });
  expect(await doneAt()).toBeUndefined();
  expect(await hear(at(6, '10:00'), at(6, '10:15'))).toEqual(['Car insurance']);
  // Nobody is told of the same time twice, and it is over all the same.
  await send(`/reminder/custom/edit/${data.id}`, { at: at(5, '10:15').toISOString() });
  expect(await hear(at(6, '10:15'), at(6, '10:16'))).toEqual([]);
  expect(await doneAt()).toBeDefined();
});

test('a goal reminds on its days of the Persian month, the last of a shorter one for those that it lacks', async () => {
  const { push, hear } = await household('09121110079');
  // Both days are used: the 20th is in Dey, and the 30th is missing in Esfand.
  const goal = { onvan: 'Trip', vahedType: 'toman', meghdar: '9000000', yadavariRuzha: ['20', '30'] };
  await push('create', 'hadaf', 'trip', goal);
  // Marked as complete, so it is silent although its days are the same.
  await push('create', 'hadaf', 'ring', { ...goal, onvan: 'Ring', vaziat: 'takmil' });
  // The money for this one is together.
  await push('create', 'hadaf', 'watch', { ...goal, onvan: 'Watch' });
  // One deposit of the whole 9,000,000, while the goal itself is not marked as complete.
  const all = { hadafId: 'watch', tarikh: at(1, '10:00').toISOString(), vahedType: 'toman', meghdar: '9000000' };
  await push('create', 'hadaf-variz', 'all', all);
  const told = ['Time to save for “Trip”'];
  // 20 Dey.
  expect(await hear(at(10, '08:00'), at(10, '09:00'))).toEqual(told);
  // The stretch begins at the very moment that was last told, and a start does not belong to its
  // stretch.
  expect(await hear(at(10, '09:00'), at(11, '20:00'))).toEqual([]);
  // Esfand has 29 days this year.
  const march = (time: string) => new Date(`2027-03-20T${time}:00+03:30`);
  // 20 March is 29 Esfand, which takes the place of the 30th.
  expect(await hear(march('08:00'), march('12:00'))).toEqual(told);
});

test('whoever saves for something is invited to look back on the week, on its last evening or soon after', async () => {
  const { push, hear } = await household('09121110080');
  // A Friday, the last day of the Persian week, but there is no goal yet.
  expect(await hear(at(8, '17:00'), at(8, '18:00'))).toEqual([]);
  await push('create', 'hadaf', 'trip', { onvan: 'Trip', vahedType: 'toman', meghdar: '90000000' });
  // The same hour again: having been silent the first time did not use up the invitation.
  expect(await hear(at(8, '17:00'), at(8, '18:00'))).toEqual(['Weekly check-in']);
  // Almost a week, ending an hour before the next invitation is due.
  expect(await hear(at(8, '18:00'), at(15, '17:00'))).toEqual([]);
  // The server slept through the evening.
  expect(await hear(at(15, '17:00'), at(16, '09:30'))).toEqual(['Weekly check-in']);
});

test('what is to be put aside for a due is suggested once, also when a new week begins before it', async () => {
  const { push, send } = await household('09121110081');
  const due = { tarikhSarRasid: at(13, '00:00').toISOString(), mablagh: '24000000', ...inTomans };
  await push('create', 'chek', 'school', due);
  // A Thursday, and the Saturday after it.
  for (const day of [7, 9]) letTimePass(world.server, { after: +at(day, '10:00'), until: +at(day, '11:00') });
  // Read directly, because hear leaves out news of the event "helpful.action".
  const { data } = await send('/notification');
  // One title in the whole list: Saturday began a new week and did not repeat what Thursday had
  // suggested.
  expect(data.data.map(({ title }: { title: string }) => title)).toEqual(['Put 24,000,000 Toman aside for 23 Dey']);
});

test('on Saturday morning the assistant tells of the week, where there is one to tell of and nobody said no', async () => {
  const { push, send, hear } = await household('09121110082');
  // Saturday morning, but with no spending and no dues there is nothing to sum up.
  expect(await hear(at(9, '09:00'), at(9, '11:00'))).toEqual([]);
  const lunch = { mablagh: '250000', transactionType: 'hazine', tarikh: at(5, '13:00').toISOString(), ...inTomans };
  await push('create', 'transaction', 'lunch', lunch);
  // Daily from Sunday the 10th: six times 10,000 until Friday the 15th make the 60,000 below.
  await push('create', 'recurring-transaction', 'bread', {
    title: 'Bread',
    mablagh: '10000',
    ...inTomans,
    interval: 'roozane',
    startDate: at(10, '00:00').toISOString(),
    nextRunAt: at(10, '00:00').toISOString(),
    confirmMode: 'manual',
  });
  expect(await hear(at(9, '09:00'), at(9, '11:00'))).toEqual(['Your week in short']);
  const [{ message }] = (await send('/notification')).data.data;
  // There is no week before it.
  expect(message).toContain('Last week: 250,000 Toman was spent, in 1 payment.');
  // Six days are left of it.
  expect(message).toContain('60,000 Toman falls due this week.');
  // Gives the next week something to tell, so that the silence on the 16th can come only from the
  // switched-off digest.
  await push('create', 'transaction', 'dinner', { ...lunch, tarikh: at(12, '20:00').toISOString() });
  await send('/reminder/pref', { digestActive: false });
  expect(await hear(at(16, '09:00'), at(16, '11:00'))).toEqual([]);
});

test('the week in short compares what is spent every day, and not the week of the rent with the others', async () => {
  const { push, send, hear } = await household('09121110083');
  const saturday = at(9, '13:00');
  await push('create', 'transaction-category', 'food', { name: 'Food', type: 'hazine' });
  const paid = { transactionType: 'hazine', includeInReport: true, categoryId: 'food', ...inTomans };
  // Six weeks of lunches: 300,000 a day in the last seven days and 200,000 in the 35 before them.
  // That is 2,100,000 against 1,400,000 a week, hence 50 percent more.
  for (let ago = 1; ago <= 42; ago++) {
    const tarikh = new Date(+saturday - ago * 86_400_000).toISOString();
    await push('create', 'transaction', `lunch ${ago}`, { ...paid, tarikh, mablagh: ago > 7 ? '200000' : '300000' });
  }
  const rent = { title: 'Rent', mablagh: '20000000', ...inTomans, startDate: at(5, '00:00').toISOString() };
  await push('create', 'recurring-transaction', 'rent', { ...rent, nextRunAt: at(31, '00:00').toISOString() });
  const tarikh = at(5, '12:00').toISOString();
  // Ties the payment to the recurring rent and to the date it was due. Without leaving it out, its
  // 20,000,000 would drown the lunches and the percentage would be far higher.
  const link = { recurringTransactionId: 'rent', recurringDueAt: rent.startDate };
  await push('create', 'transaction', 'rent paid', { ...paid, ...link, tarikh, mablagh: '20000000' });
  // Only lets the time pass; the message is read from the list below.
  await hear(at(9, '09:00'), at(9, '11:00'));
  const [{ message }] = (await send('/notification')).data.data;
  expect(message).toContain('Your everyday spending was 50% above your other weeks.');
});

test('a change is judged once the person is done with it', async () => {
  const { push, send } = await household('09121110099');
  // The cap starts in the current Persian month, because the dinners are dated now.
  const { year, month } = toJalali(Date.now());
  await push('create', 'transaction-category', 'food', { name: 'Food', type: 'hazine' });
  const cap = { categoryId: 'food', amount: '1000000', isActive: true, opId: 'cap', ...inTomans };
  await send('/transaction-budget', { ...cap, effectiveFromYear: year, effectiveFromMonth: month });
  const dinner = { transactionType: 'hazine', includeInReport: true, categoryId: 'food', ...inTomans };
  const write = (kind: string, mablagh: string) =>
    push(kind, 'transaction', 'dinner', { ...dinner, mablagh, tarikh: new Date().toISOString() });
  // setTimeout stays real, so that requests to the server can still finish while the interval is
  // moved by hand.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  // Started after the faking, so that the clock runs on the faked interval.
  const stop = startClock(world.server);
  const told = async () => {
    const { data } = (await send('/notification')).data;
    return data.filter(({ event }: { event: string }) => event === 'budget.exceeded').length;
  };
  // Half a million above the cap, but corrected before it is judged: a second and a half is too
  // soon.
  await write('create', '1500000');
  vi.advanceTimersByTime(1500);
  // What is left once friends have taken their shares.
  await write('update', '500000');
  // Long enough for a judgement, which finds 500,000 and is content.
  vi.advanceTimersByTime(10_000);
  expect(await told()).toBe(0);
  // This amount stays above the cap of 1,000,000, and is told exactly once.
  await write('update', '1200000');
  vi.advanceTimersByTime(10_000);
  expect(await told()).toBe(1);
  // Stopped while the timers are still faked, since the real clearInterval does not know a faked
  // interval.
  stop();
  vi.useRealTimers();
});
