/*
 * Drives the building routes over a running test server, as the devices of managers, owners,
 * tenants and strangers would. One server serves all tests and keeps its data between them, so
 * each test signs in with mobile numbers of its own. houseOf sets up a building with three units
 * and a category, repair builds the body of a transaction, and moveIn invites somebody and hands
 * back the claim to be made later. The steps within a test build on each other, so their order
 * matters.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { slip } from '#server/demo/receipts.ts';
import { startServer } from '#server/testing.ts';

/**
 * Filled in beforeAll, hence the let; the helpers below read it when they are called, not when
 * they are defined.
 */
let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

type Device = Awaited<ReturnType<typeof world.device>>;
type Send = Device['send'];

/**
 * The events of a device's notifications, by which the tests count how often somebody was told.
 */
const news = async ({ send }: Device) =>
  (await send('/notification')).data.data.map(({ event }: { event: string }) => event);

/** A building with units of 80, 120 and the usual 100 square metres. */
async function houseOf(send: Send) {
  // The managerUserId is sent to be ignored: the first test expects that the building names
  // somebody other than the one sent here.
  const { data: house } = await send('/building', {
    ...{
      name: 'Yas',
      address: 'Vanak',
      plaque: '12',
      unitCount: 3,
      defaultUnitArea: 100,
      managerUserId: 'somebody else',
    },
  });
  const units = [];
  // The null leaves the second unit to the default area of 100, so the areas add up to 300.
  for (const [index, area] of [80, null, 120].entries()) {
    units.push((await send(`/building/${house.id}/unit`, { unitNumber: index + 1, area })).data.id);
  }
  const { data: lift } = await send(`/building/${house.id}/transaction-category`, { name: 'Lift', type: 'hazine' });
  return { id: house.id, units, categoryId: lift.id, managerUserId: house.managerUserId };
}

/**
 * The fixed id makes a second sending the same transaction. Split by area, 9,000,000 over 300
 * square metres is 30,000 for each, thus 2,400,000, 3,000,000 and 3,600,000.
 */
const repair = (categoryId: string, more: object = {}) => ({
  id: 'repair',
  categoryId,
  mablagh: '9000000',
  type: 'hazine',
  distributionType: 'area',
  payerType: 'tenant',
  tarikh: '2026-12-20T08:00:00.000Z',
  units: [],
  ...more,
});

async function moveIn(manager: Device, unitId: string, role: string, mobile: string) {
  const { data } = await manager.send(`/building/unit/assign-${role}/${unitId}`, { mobile });
  // Signs in with the local form of the number: '+98 912 111 0302' becomes '09121110302'. That
  // both spellings mean one person is part of what is tested.
  const person = await world.device(mobile.replace('+98 ', '0').replaceAll(' ', ''));
  // The answer holds the code if the number had no account when it was invited. Otherwise it is in
  // the newest notification, which comes first.
  const code = data.inviteCode ?? (await person.send('/notification')).data.data[0].payload.inviteCode;
  // Claiming is left to the caller, so that a test can look at the invitation while it is still
  // open.
  return { person, code, claim: () => person.send(`/building/unit-invite/${code}/claim`, {}) };
}

test('what a repair costs is charged to the rial, paid once, and follows the unit until then', async () => {
  const manager = await world.device('09121110301');
  const { send } = manager;
  const { id, units, categoryId } = await houseOf(send);
  expect((await send('/building')).data).toMatchObject([
    { id, managerUserId: expect.not.stringContaining('somebody') },
  ]);

  await send(`/building/${id}/transaction`, repair(categoryId));
  // The answer was lost; the same comes again with a word corrected.
  await send(`/building/${id}/transaction`, repair(categoryId, { description: 'New rope' }));
  const shares = async () => (await send('/building/transaction/repair/units')).data;
  // Two sendings left three shares, not six.
  expect((await shares()).map(({ mablagh }: { mablagh: number }) => mablagh)).toEqual([
    2_400_000, 3_000_000, 3_600_000,
  ]);

  // The charge is older than this invitation; the second unit's share of 3,000,000 is to reach its
  // owner all the same.
  const invited = await moveIn(manager, units[1], 'owner', '+98 912 111 0302');
  const { person: kaveh } = invited;
  // An invitation alone opens nothing. Outsiders get 404, as if there were no such building.
  expect((await kaveh.send(`/building/${id}/transaction`)).status).toBe(404);
  // Asked without a session, as somebody would who has just opened the link.
  expect((await world.call(`/building/unit-invite/${invited.code}`)).data).toMatchObject({
    buildingName: 'Yas',
    unitNumber: 2,
    status: 'pending',
    canClaim: false,
    maskedMobile: '0912•••0302',
  });
  // The manager knows the code but has another number.
  expect((await send(`/building/unit-invite/${invited.code}/claim`, {})).status).toBe(403);
  // The second claim stands for a repetition after a lost answer and succeeds without doing
  // anything.
  for (let tries = 0; tries < 2; tries++) expect((await invited.claim()).status).toBe(200);

  const owed = async () => (await kaveh.send('/building/my-pending-payments')).data;
  // The charge was laid on tenants, but nobody rents this unit, so its owner owes the share.
  const [share] = await owed();
  expect(share).toMatchObject({
    mablagh: 3_000_000,
    status: 'pending',
    unit: { unitNumber: 2, building: { name: 'Yas' } },
  });
  // One of the three shares: a neighbour sees what they owe themselves.
  expect((await kaveh.send('/building/transaction/repair/units')).data).toHaveLength(1);
  // Now 403 and no longer 404: he belongs to the building but does not manage it.
  expect((await kaveh.send(`/building/${id}/fund`)).status).toBe(403);

  const receipt = async (device: Device) => {
    const form = new FormData();
    const place = {
      objectType: 'building_transaction_unit',
      objectColumn: 'receipt',
      objectId: share.id,
      main: 'true',
    };
    for (const [name, value] of Object.entries(place)) form.set(name, value);
    form.set('file', new File([new Uint8Array(slip(1))], 'slip.png'));
    return device.send('/attachment', form);
  };
  const act = (device: Device, action: string, body = {}) =>
    device.send(`/building/transaction-unit/${action}/${share.id}`, body);
  const seen = async ({ headers }: Device) =>
    (await world.app.inject({ url: `/api/v1/building/transaction-unit/${share.id}/receipt`, headers })).statusCode;

  // Managing the building does not make somebody the payer, so neither the payment nor its receipt
  // is taken from the manager.
  expect((await act(manager, 'pay')).status).toBe(404);
  expect((await receipt(manager)).status).toBe(404);
  expect((await receipt(kaveh)).status).toBe(200);
  for (let tries = 0; tries < 2; tries++) expect((await act(kaveh, 'pay')).status).toBe(200);
  // Paying twice was answered twice, but the manager heard of it once.
  expect((await news(manager)).filter((event: string) => event === 'building.payment')).toHaveLength(1);
  expect([await seen(manager), await seen(kaveh), await seen(await world.device('09121110309'))]).toEqual([
    200, 200, 404,
  ]);

  await act(manager, 'reject', { reason: 'Too little' });
  // Rejecting takes the receipt away too, so the next payment does not show the old one.
  expect((await owed())[0]).toMatchObject({ status: 'pending', receiptId: null });
  await act(kaveh, 'pay');
  for (let tries = 0; tries < 2; tries++) expect((await act(manager, 'confirm')).status).toBe(200);
  // The repeated confirmation brought no second notification.
  expect((await news(kaveh)).filter((event: string) => event === 'building.payment_confirmed')).toHaveLength(1);
  expect((await owed())[0]).toMatchObject({ status: 'paid', paidAt: expect.any(String) });
  // A late repetition takes nothing back.
  await act(kaveh, 'pay');
  // Once the share is paid its receipt can no longer be replaced.
  expect((await receipt(kaveh)).status).toBe(404);
  // What was collected and what is outstanding make up the expense: 3,000,000 and 6,000,000 of
  // 9,000,000.
  expect((await send(`/building/${id}/fund`)).data).toEqual({
    collected: 3_000_000,
    outstanding: 6_000_000,
    expense: 9_000_000,
    income: 0,
  });

  // A word may be corrected, what others go by may not.
  const edit = (more: object) => send('/building/transaction/edit/repair', repair(categoryId, more));
  expect((await edit({ description: 'Rope and motor' })).status).toBe(200);
  expect((await edit({ mablagh: '8000000' })).status).toBe(409);
  // Each of these would take something away on which the paid share rests. The path is handed to
  // expect so that a failure names it.
  for (const path of [
    'transaction/delete/repair',
    `transaction-category/delete/${categoryId}`,
    `unit/delete/${units[0]}`,
  ]) {
    expect((await send(`/building/${path}`, {})).status, path).toBe(409);
  }
  expect((await shares()).map(({ status }: { status: string }) => status)).toEqual(['pending', 'paid', 'pending']);

  // Who is warned of the payment can delete the charge all the same, and who paid hears of it.
  const [{ payments }] = (await send(`/building/${id}/transaction`)).data;
  expect(payments).toMatchObject([{ unitNumber: 2, mablagh: 3_000_000 }]);
  // To him the payments come back empty, even though the one payment is his own.
  expect((await kaveh.send(`/building/${id}/transaction`)).data).toMatchObject([{ payments: [] }]);
  const paymentIds = payments.map((payment: { id: string }) => payment.id);
  // The same path was refused above without paymentIds; naming the payment is what lets it
  // through.
  expect((await send('/building/transaction/delete/repair', { paymentIds })).status).toBe(200);
  const [told] = (await kaveh.send('/notification')).data.data;
  expect([told.event, told.message]).toEqual(['building.charge_deleted', expect.stringContaining('3,000,000')]);
  expect(await owed()).toEqual([]);

  expect((await kaveh.send(`/building/leave/${id}`, {})).status).toBe(200);
  // Out of his unit he has neither the building nor anything to pay in it.
  expect([(await kaveh.send('/building')).data, await owed()]).toEqual([[], []]);
  expect((await send(`/building/leave/${id}`, {})).status).toBe(409);
});

test('a charge is issued once a month, and shares by hand make up the whole', async () => {
  const manager = await world.device('09121110311');
  const { send } = manager;
  const { id, units, categoryId } = await houseOf(send);
  const { data: monthly } = await send(`/building/${id}/recurring-charge`, {
    categoryId,
    title: 'Monthly',
    mablagh: '1500000',
    distributionType: 'equal',
  });
  const issue = () => send(`/building/recurring-charge/${monthly.id}/issue`, {});
  // The calls run one after the other, so the second meets the issue noted by the first.
  expect([(await issue()).status, (await issue()).status]).toEqual([200, 409]);
  const issued = async () => (await send(`/building/${id}/transaction`)).data;
  expect(await issued()).toMatchObject([{ mablagh: 1_500_000, description: 'Monthly', category: { name: 'Lift' } }]);
  // A wrong one can be deleted and issued anew.
  await send(`/building/transaction/delete/${(await issued())[0].id}`, {});
  // Deleting the transaction also took away the note that this month was issued.
  expect((await issue()).status).toBe(200);

  const byHand = (...amounts: number[]) =>
    send(
      `/building/${id}/transaction`,
      repair(categoryId, {
        id: 'by hand',
        mablagh: '6000000',
        distributionType: 'custom',
        units: amounts.map((mablagh, index) => ({ unitId: units[index], mablagh: String(mablagh) })),
      }),
    );
  // One rial short: 1,000,000 and 2,000,000 and 2,999,999 make 5,999,999, not 6,000,000.
  expect((await byHand(1e6, 2e6, 3e6 - 1)).status).toBe(422);
  expect((await byHand(1e6, 5e6, 0)).status).toBe(200);
  // The share of 0 was dropped, so two of the three units owe something.
  expect((await send('/building/transaction/by hand/units')).data).toHaveLength(2);
});

test('what tenants are to pay is the owner’s where nobody rents', async () => {
  const manager = await world.device('09121110331');
  const { id, units, categoryId } = await houseOf(manager.send);
  await manager.send(`/building/${id}/unit`, { unitNumber: 4, status: 'ejare_neshin' });
  await (await moveIn(manager, units[0], 'owner', '09121110332')).claim();
  // The same owner for the first two units, but only the second gets a tenant as well, so the two
  // must come out differently.
  await (await moveIn(manager, units[1], 'owner', '09121110332')).claim();
  await (await moveIn(manager, units[1], 'resident', '09121110333')).claim();
  await manager.send(`/building/${id}/transaction`, repair(categoryId, { id: 'charged to tenants' }));
  const { data: shares } = await manager.send('/building/transaction/charged to tenants/units');
  // Nobody has joined the third, which is vacant, nor the fourth, which is rented.
  expect(shares.map(({ payerType }: { payerType: string }) => payerType)).toEqual([
    'owner',
    'tenant',
    'owner',
    'tenant',
  ]);
});

test('an invitation ends after a month and with the next one; the building can be handed over', async () => {
  const manager = await world.device('09121110321');
  const { id, units, managerUserId } = await houseOf(manager.send);
  const first = await moveIn(manager, units[0], 'resident', '09121110322');
  const second = await moveIn(manager, units[0], 'resident', '09121110322');
  // A new invitation to the same role in the same unit replaces the one before, whose code then
  // leads nowhere.
  expect((await first.claim()).status).toBe(404);
  // Moves the clock 31 days ahead. Just Date is faked, since requests to the server still need
  // working timers.
  vi.useFakeTimers({ now: Date.now() + 31 * 86_400_000, toFake: ['Date'] });
  expect((await world.call(`/building/unit-invite/${second.code}`)).data).toMatchObject({ status: 'expired' });
  // Back in the present the second invitation is open again, which the claim below relies on.
  vi.useRealTimers();
  // A landline is not a mobile number, so no invitation is made.
  expect((await manager.send(`/building/unit/assign-owner/${units[0]}`, { mobile: '021 8888' })).status).toBe(422);

  const hand = (userId: string) => manager.send(`/building/change-manager/${id}`, { managerUserId: userId });
  expect((await hand('a stranger')).status).toBe(404);
  await second.claim();
  // The tenant who has just claimed is the one candidate; the manager holds no unit and is not
  // listed.
  const [{ userId }] = (await manager.send(`/building/${id}/manager-candidates`)).data;
  expect(userId).not.toBe(managerUserId);
  await hand(userId);
  // Without a unit, nothing ties the former manager to the building any more.
  expect((await manager.send('/building')).data).toEqual([]);
  expect((await second.person.send('/building')).data).toMatchObject([{ id, managerUserId: userId }]);
});

test('whoever tries again after a lost answer, with a word corrected, made one building with one unit', async () => {
  const { send } = await world.device('09121110306');
  const place = { id: 'house', name: 'Ya', address: 'Vanak', plaque: '12' };
  await send('/building', place);
  // The same id again changes the building that is there instead of making a second one.
  await send('/building', { ...place, name: 'Yas' });
  expect((await send('/building')).data).toMatchObject([{ id: 'house', name: 'Yas' }]);
  await send('/building/house/unit', { id: 'flat', unitNumber: 1 });
  await send('/building/house/unit', { id: 'flat', unitNumber: 2 });
  expect((await send('/building/house/unit')).data).toMatchObject([{ id: 'flat', unitNumber: 2 }]);
  expect((await send('/building')).data).toMatchObject([{ unitCount: 1 }]);

  // An id of somebody else's changes nothing there.
  const other = await world.device('09121110307');
  const own = await houseOf(other.send);
  // The unit 'flat' lies in a building that this person has no part in, so it is refused as not
  // found.
  expect((await other.send(`/building/${own.id}/unit`, { id: 'flat', unitNumber: 9 })).status).toBe(404);
  // Here 'flat' is taken by a unit, so the new transaction gets another id and the unit stays as
  // it was, which the next line checks.
  await other.send(`/building/${own.id}/transaction`, repair(own.categoryId, { id: 'flat' }));
  expect((await send('/building/house/unit')).data).toMatchObject([{ id: 'flat', unitNumber: 2 }]);
});
