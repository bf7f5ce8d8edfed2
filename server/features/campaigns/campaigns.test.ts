/*
 * Plays whole campaigns through a running server: an admin's device creates and switches them over
 * the API, runCampaigns is called by hand, and the outcome is read from results, notifications,
 * wallets and sent text messages. Each test gets a new server in the shared world and office, so
 * people and settings don't carry over. The usual order is to settle people, turn the sending on,
 * create and activate, then run; a run before the switch is on sends nothing. The last test leaves
 * the API aside and puts the statistics and the choice of the control group to the proof with
 * numbers of its own.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Chance } from '#core/model/chance.ts';
import { newId } from '#core/model/ids.ts';
import { countCall } from '#server/http/calls.ts';
import { editPerson, findPersonByMobile, register } from '#server/people/people.ts';
import { listRecords } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';
import { startServer } from '#server/testing.ts';
import { controlsOf } from './members.ts';
import { liftOf } from './results.ts';
import { runCampaigns } from './running.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let office: Awaited<ReturnType<typeof world.deviceAs>>;
beforeEach(async () => {
  world = await startServer();
  office = await world.deviceAs('09120000411', 'root');
  const { db } = world.server;
  editPerson(db, findPersonByMobile(db, '09120000411')!.id, { firstName: 'Ada' });
});
afterEach(() => world.app.close());

const path = '/admin/campaign';
const dayMs = 86_400_000;
/**
 * The place is padded to seven digits, so each place has its own number and a test can find a
 * person by place alone.
 */
const mobileOf = (place: number) => `0935${String(place).padStart(7, '0')}`;
/**
 * The title needs a name and the body a price. The name is what makes person 0 go without a
 * message in most tests.
 */
const step = { offsetDays: 0, title: 'Hello {name}', body: 'Gold is {goldPrice}.', route: '/app/daraei' };
/**
 * It sets no holdoutPct, so the first test gets the default of a tenth; tests that need everybody
 * to be written to set it to 0.
 */
const draft = {
  title: 'Come back',
  segment: 'never_used',
  steps: [step],
  goal: { event: 'owns_data', withinDays: 7 },
  sendHour: 0,
};

/** People who opened the app this morning and recorded nothing. */
function settle(count: number, hasCome = true) {
  const { db } = world.server;
  const at = new Date();
  db.transaction(() => {
    for (let place = 0; place < count; place++) {
      // Person 0 has the mobile number for a first name, which doesn't count as a name. Hence the
      // one person who is skipped as 'unknown' all through these tests.
      const person = {
        id: newId(),
        mobile: mobileOf(place),
        firstName: place === 0 ? mobileOf(place) : `P${place}`,
        lastName: null,
      };
      register(db, { ...person, role: 'member', source: null, createdAt: at.toISOString() });
      const call = { personId: person.id, method: 'GET', route: '/profile', status: 200, ms: 1, ip: '', device: '' };
      // The counted call is what makes somebody a person who has opened the app. Without it no
      // notification reaches them, which the test of text messages needs.
      if (hasCome) countCall(db, { ...call, at, platform: 'web', version: '1.0.54' });
    }
  });
}

const newsOf = (place: number) => {
  const { db } = world.server;
  return listRecords(db, findPersonByMobile(db, mobileOf(place))!.id, 'notification').map(({ doc }) => doc);
};
const allNews = (count: number) => Array.from({ length: count }, (_, place) => newsOf(place)).flat();

/**
 * Creates, activates and runs once. Settings have to be in place before, or this run sends
 * nothing.
 */
async function begin(campaign: object) {
  const { id } = (await office.send(path, campaign)).data;
  await office.send(`${path}/${id}/status`, { status: 'active' });
  await runCampaigns(world.server);
  return {
    id: id as string,
    // Asks the server anew at each call, so a test can look again after further runs.
    results: async () => (await office.send(`${path}/${id}/results`)).data,
  };
}

test('a campaign writes to each person once, leaves a tenth alone, and sees who did what it was for', async () => {
  settle(300);
  const { id } = (await office.send(path, { ...draft, rewardVarnucoin: 500 })).data;
  const preview = (await office.send(`${path}/${id}/preview`)).data;
  // A tenth of 300 is 30 for the control group, which leaves 270 to be written to.
  expect(preview).toMatchObject({ audience: 300, estTreatment: 270, estControl: 30, flags: { enabled: false } });
  expect(preview.steps[0]).toMatchObject({
    resolved: true,
    smsSegments: 0,
    body: expect.stringMatching(/\d Toman\.$/),
  });

  await office.send(`${path}/${id}/status`, { status: 'active' });
  await runCampaigns(world.server);
  expect(allNews(300), 'while the switch is off').toHaveLength(0);
  await office.send(`${path}/settings`, { enabled: true, rewardsEnabled: true });
  // Two runs at the same time must not write to anybody twice; the count of notifications below
  // has to equal what the results call sent.
  await Promise.all([runCampaigns(world.server), runCampaigns(world.server)]);
  expect(newsOf(0), 'without a name there is nothing to say').toEqual([]);
  const results = (await office.send(`${path}/${id}/results`)).data;
  const { sent, skipped } = results.perStep[0];
  // Everybody in the treatment group is either sent to or skipped, so the two add up to 270.
  expect([results.treatment.members, results.control.members, sent + skipped]).toEqual([270, 30, 270]);
  expect(allNews(300)).toHaveLength(sent);
  // The person without a name may have landed in either group, so either nobody or one is skipped.
  expect(skipped).toBeLessThanOrEqual(1);

  // Finds the first person with a message and the first without. It starts at 1 because person 0
  // has no message in either group and would pass for a member of the control group. The loop has
  // no end of its own and relies on both kinds being there.
  const [reader, alone] = [true, false].map((isMessaged) => {
    for (let place = 1; ; place++) if (newsOf(place).length > 0 === isMessaged) return place;
  }) as [number, number];
  expect(newsOf(reader)[0]).toMatchObject({
    title: `Hello P${reader}`,
    payload: { campaignId: id, step: 1, route: '/app/daraei' },
  });
  const phone = await world.device(mobileOf(reader));
  await phone.send('/telemetry/event', { events: [{ name: 'campaign_opened', props: { campaignId: id, step: 1 } }] });
  // Both do what the campaign is for, one with a message and one without, so each group has one
  // conversion.
  for (const device of [phone, await world.device(mobileOf(alone))]) {
    await device.push('create', 'transaction-category', newId(), { type: 'hazine', name: 'Bread' });
  }
  // The second run is there to show that the reward isn't paid again.
  await runCampaigns(world.server);
  await runCampaigns(world.server);
  // The rates are percentages: 1 of 270 is 0.37 and 1 of 30 is 3.33.
  expect((await office.send(`${path}/${id}/results`)).data).toMatchObject({
    treatment: { opened: 1, converted: 1, rate: 0.37 },
    control: { converted: 1, rate: 3.33 },
    sufficient: false,
    doubt: 'days',
  });
  // The 500 of the reward arrive as 5000 rials, ten for each, and only once after two runs.
  expect((await phone.send('/kifpool')).data.mandeRial).toBe(5000);
  expect((await phone.send('/moaref/etebar')).data).toMatchObject([{ sharh: 'recording your first data' }]);
  // Whoever was left alone did the same but was promised nothing, so nothing is paid.
  expect((await (await world.device(mobileOf(alone))).send('/kifpool')).data.mandeRial).toBe(0);

  // It has members and results now.
  const refused = [
    await office.send(`${path}/edit/${id}`, { title: 'Other' }),
    await office.send(`${path}/delete/${id}`, {}),
    await office.send(`${path}/${id}/status`, { status: 'draft' }),
  ];
  expect(refused.map(({ status }) => status)).toEqual([409, 409, 409]);
  // A pause opens the texts for editing but not the segment, since the members were already chosen
  // by it. The 300 members below include the control group.
  await office.send(`${path}/${id}/status`, { status: 'paused' });
  expect((await office.send(`${path}/edit/${id}`, { segment: 'healthy' })).status).toBe(409);
  expect((await office.send(`${path}/edit/${id}`, { title: 'Other' })).data).toMatchObject({
    title: 'Other',
    status: 'paused',
    members: 300,
  });
});

test('whoever pauses a campaign while it writes stops it there, and once it goes on nobody hears of it twice', async () => {
  settle(200);
  await office.send(`${path}/settings`, { enabled: true });
  const { id } = (await office.send(path, { ...draft, holdoutPct: 0 })).data;
  await office.send(`${path}/${id}/status`, { status: 'active' });
  // Paused before the run that the test starts itself, so whatever was written by now came from
  // the activation.
  await office.send(`${path}/${id}/status`, { status: 'paused' });
  await runCampaigns(world.server);
  const told = allNews(200).length;
  // How far the writing got before the pause isn't fixed: none at all would pass, too. It only has
  // to be clearly fewer than the 199 who can be written to.
  expect(told).toBeLessThan(150);
  await office.send(`${path}/${id}/status`, { status: 'active' });
  await runCampaigns(world.server);
  // One has no name to be called by.
  expect(allNews(200)).toHaveLength(199);
});

test('the steps of a campaign follow each other as they like, until three had no answer', async () => {
  settle(2);
  await office.send(`${path}/settings`, { enabled: true });
  const days = [0, 3, 7, 14, 21, 28];
  const steps = days.map((offsetDays) => ({ ...step, offsetDays }));
  const { results } = await begin({ ...draft, holdoutPct: 0, steps });
  // Taken once, so that all the days are counted from the same moment. Each run is then told that
  // it is that many days later.
  const now = Date.now();
  for (const day of days) await runCampaigns(world.server, now + day * dayMs);
  // Person 1 answers none, so the steps of days 0, 3 and 7 arrive and those of days 14, 21 and 28
  // don't.
  expect(newsOf(1)).toHaveLength(3);
  const { perStep } = await results();
  expect(perStep.map(({ sent }: { sent: number }) => sent)).toEqual([1, 1, 1, 0, 0, 0]);
  // The fourth step says why for both: person 1 left three unanswered, and person 0 has no name.
  expect(perStep[3].why).toEqual({ unanswered: 1, unknown: 1 });
});

test('a second campaign within a week writes to nobody, says why, and pays nobody for coming by', async () => {
  settle(40);
  await office.send(`${path}/settings`, { enabled: true, rewardsEnabled: true });
  const campaign = { ...draft, holdoutPct: 0, rewardVarnucoin: 500 };
  // The first campaign promises nothing, so money in a wallet could only come from the second one.
  await begin({ ...campaign, rewardVarnucoin: 0 });
  const { id } = (await office.send(path, campaign)).data;
  // Of 40 people, 39 had a message just now, and one has no name.
  const expected = { why: { tooSoon: 39, unknown: 1 } };
  expect((await office.send(`${path}/${id}/preview`)).data).toMatchObject({
    ...expected,
    estReachable: 0,
    rewardCostRial: 0,
  });
  await office.send(`${path}/${id}/status`, { status: 'active' });
  await runCampaigns(world.server);
  const reader = await world.device(mobileOf(1));
  await reader.push('create', 'transaction-category', newId(), { type: 'hazine', name: 'Bread' });
  await runCampaigns(world.server);
  // The goal was reached, but without a message from this campaign there is no reward for it.
  expect((await reader.send('/kifpool')).data.mandeRial).toBe(0);
  const results = (await office.send(`${path}/${id}/results`)).data;
  expect(results).toMatchObject({
    sufficient: false,
    doubt: 'message',
    perStep: [{ sent: 0, skipped: 40, ...expected }],
  });
});

test('a message that fell due while the server was off comes late, one that fell due in a pause does not', async () => {
  settle(4);
  await office.send(`${path}/settings`, { enabled: true });
  const steps = [0, 1, 2, 4].map((offsetDays) => ({ ...step, offsetDays }));
  const { id, results } = await begin({ ...draft, holdoutPct: 0, steps });
  // Person 1 reaches the goal after the first step, so later steps have no reason to write to
  // them.
  const doer = await world.device(mobileOf(1));
  await doer.push('create', 'transaction-category', newId(), { type: 'hazine', name: 'Bread' });
  const later = (days: number) => Date.now() + days * dayMs;
  // On day 3 the steps of days 1 and 2 are both overdue. The earlier is dropped as late for all
  // four; the later goes to persons 2 and 3, while person 1 is done and person 0 has no name.
  await runCampaigns(world.server, later(3));
  // Of two that are late only the last is still true, and who has done it is asked no more.
  const figures = async () => (await results()).perStep.map(({ sent, why }: Record<string, unknown>) => [sent, why]);
  expect((await figures()).slice(1, 3)).toEqual([
    [0, { late: 4 }],
    [2, { done: 1, unknown: 1 }],
  ]);
  await office.send(`${path}/${id}/status`, { status: 'paused' });
  // Moves the joining back by five days, so the step of day 4 fell due while the campaign was
  // paused. Lateness is then the reason for all four, even for those who had another one before.
  world.server.db.sql.run`UPDATE campaignMember SET day = day - 5`;
  await office.send(`${path}/${id}/status`, { status: 'active' });
  await runCampaigns(world.server);
  expect((await figures())[3]).toEqual([0, { late: 4 }]);
});

test('a one-off campaign that is activated late writes all the same, and its promise outlives it', async () => {
  settle(3);
  await office.send(`${path}/settings`, { enabled: true, rewardsEnabled: true });
  const yesterday = new Date(Date.now() - dayMs).toISOString();
  const late = { ...draft, kind: 'manual', startAt: yesterday, holdoutPct: 0, rewardVarnucoin: 500 };
  const { id, results } = await begin(late);
  // Of three people two get the message although the start was yesterday; the third has no name.
  expect((await results()).perStep[0]).toMatchObject({ sent: 2, skipped: 1 });
  await office.send(`${path}/${id}/status`, { status: 'paused' });
  // Sends a whole new list of steps. Only day 3 would put another step in the place of the one
  // already sent and is refused; days 0 and 3 keep the first and add one behind it.
  const edit = async (...days: readonly number[]) =>
    (await office.send(`${path}/edit/${id}`, { steps: days.map((offsetDays) => ({ ...step, offsetDays })) })).status;
  // Whoever has had the first step would never get another one in its place.
  expect([await edit(3), await edit(0, 3)]).toEqual([409, 200]);
  await office.send(`${path}/${id}/status`, { status: 'done' });
  const reader = await world.device(mobileOf(1));
  await reader.push('create', 'transaction-category', newId(), { type: 'hazine', name: 'Bread' });
  // The campaign is done by now, yet the reward it promised is still paid, and two runs pay it
  // once.
  for (const _ of [1, 2]) await runCampaigns(world.server);
  expect((await reader.send('/kifpool')).data.mandeRial).toBe(5000);

  // A campaign whose end has passed can be created; it is the activation that is refused.
  const over = (await office.send(path, { ...draft, endAt: yesterday })).data.id;
  expect((await office.send(`${path}/${over}/status`, { status: 'active' })).message).toContain('has passed');
});

test('a text message goes only to those whom no notification reaches, when it may cost something', async () => {
  // Nobody has opened the app, so a text message is the only way to reach them.
  settle(4, false);
  const { db, network } = world.server;
  // Person 2 wants no campaigns at all, and person 3 has muted a kind of notification.
  writeSetting(db, findPersonByMobile(db, mobileOf(2))!.id, '/campaign/optout', true);
  writeSetting(db, findPersonByMobile(db, mobileOf(3))!.id, '/notification/pref', { mutedInbox: ['pishnahad'] });
  await office.send(`${path}/settings`, { enabled: true });
  // The title does without a name here, so a missing one is no reason to skip person 0.
  const sms = { ...draft, holdoutPct: 0, channel: 'push_then_sms', steps: [{ ...step, title: 'Hello' }] };
  const silent = await begin(sms);
  // While text messages are switched off, all four are skipped. Nothing was sent, so the second
  // campaign isn't held back for coming too soon.
  expect((await silent.results()).perStep[0]).toMatchObject({ sent: 0, skipped: 4 });
  await office.send(`${path}/settings`, { smsEnabled: true });
  const { results } = await begin(sms);
  expect(await results()).toMatchObject({ perStep: [{ sent: 2, skipped: 2 }], smsCost: 3300 });
  expect(network.lastTo(mobileOf(1))?.body).toMatch(/^Hello\nGold is /);
  expect(network.lastTo(mobileOf(2))).toBeUndefined();
});

test('what cannot work is refused with a sentence', async () => {
  // Each case changes the valid draft in one respect and names a piece of the sentence it should
  // be refused with. Two equal steps fail because the second has the same day as the first, and an
  // end ten hours after the start is still too early.
  const cases: [changes: object, sentence: string][] = [
    [{ title: ' ' }, 'complete'],
    [{ segment: 'everybody' }, 'complete'],
    [{ steps: [] }, 'complete'],
    [{ segment: 'dormant' }, 'done that already'],
    [{ steps: [{ ...step, body: '{first_name}' }] }, 'variables'],
    [{ steps: [step, step] }, 'after the step before'],
    [{ steps: [{ ...step, route: 'https://varnu.test' }] }, '/app/'],
    [{ kind: 'manual' }, 'start date'],
    [{ startAt: '2026-05-02T00:00:00Z', endAt: '2026-05-02T10:00:00Z' }, 'after the start'],
    [{ rewardVarnucoin: 1_000_001 }, 'complete'],
    [{ steps: [{ ...step, offsetDays: 'three' }] }, 'could not read'],
    [{ goal: { event: 'owns_data', withinDays: 'a week' } }, 'could not read'],
  ];
  for (const [changes, sentence] of cases) {
    const { status, message } = await office.send(path, { ...draft, ...changes });
    expect([status, message]).toEqual([422, expect.stringContaining(sentence)]);
  }
});

test('the result is worth what its numbers are', () => {
  const group = (members: number, converted: number) => ({ members, converted });
  // 36 of 300 is 12 percent and 6 of 100 is 6, a lift of 6 points. The interval reaches about 5.9
  // points to either side and just stays above 0.
  expect(liftOf(group(300, 36), group(100, 6))).toMatchObject({
    liftPts: 6,
    liftCi95: [expect.closeTo(0.1, 1), expect.closeTo(11.9, 1)],
    sufficient: true,
  });
  // With 2 conversions among 20 people left alone, there is too little for an interval, though 15
  // percent against 10 looks like a gain.
  expect(liftOf(group(180, 27), group(20, 2))).toMatchObject({ liftCi95: null, sufficient: false });

  // Messages that change nothing "work" no more often than so sure a sentence may be wrong.
  const chance = new Chance(69);
  // Everyone in the group converts with the same chance, independently of the others.
  const drawn = (members: number, rate: number) =>
    group(members, Array.from({ length: members }, () => chance.happens(rate)).filter(Boolean).length);
  for (const [messaged, alone] of [
    [288, 32],
    [1000, 100],
  ] as const) {
    // Both groups are drawn with the same rate, so a result that is clear and positive is wrong by
    // construction. At most 3 percent of the 4000 draws, that is 120, may be.
    for (const rate of [0.02, 0.05, 0.15, 0.5, 0.9]) {
      const worked = Array.from({ length: 4000 }, () => liftOf(drawn(messaged, rate), drawn(alone, rate))).filter(
        ({ isClear, liftPts }) => isClear && liftPts > 0,
      );
      expect(worked.length / 4000, `${messaged} and ${alone}, ${rate}`).toBeLessThanOrEqual(0.03);
    }
  }
  // The other side of it: about 35 percent against 16 has to count as clear even with only 32
  // people left alone.
  expect(liftOf(group(288, 100), group(32, 5)).isClear).toBe(true);

  // Who joins alone is left alone as often as those who join together.
  const alone = Array.from({ length: 2000 }, (_, place) => controlsOf({ id: 'a', holdoutPct: 10 }, [`${place}`]).size);
  // Each of the 2000 joins by themselves, so each size is 0 or 1 and the mean is the share left
  // alone. It should be near 0.1; rounding a tenth of one person would make it 0 or 1 for
  // everybody.
  const share = alone.reduce((sum, one) => sum + one, 0) / alone.length;
  expect(share).toBeGreaterThan(0.07);
  expect(share).toBeLessThan(0.13);
});
