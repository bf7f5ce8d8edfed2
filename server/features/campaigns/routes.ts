// Campaigns at the office: written, begun, paused and ended there, with what they would do and what came of them.
import { campaignProblem, isEditable, nextStatuses } from '#core/model/campaigns.ts';
import { docOf } from '#core/model/json.ts';
import { Campaign } from '#core/model/records/campaign.ts';
import { addResource } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { hourOf, segmentOf, segments, usersOf } from '#server/features/analytics/index.ts';
import { Refusal, unreadable } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { everybody } from '#server/store/records.ts';
import {
  campaignKind,
  campaignsOf,
  changeSettings,
  findCampaign,
  lastStepOut,
  membersOf,
  setStatus,
  settingsOf,
  tellOffice,
} from './campaigns.ts';
import { noteOpenings } from './guards.ts';
import { previewOf } from './preview.ts';
import { resultsOf } from './results.ts';
import { isOver, runCampaigns } from './running.ts';
import { passOver } from './sending.ts';

const path = '/admin/campaign';

/**
 * Each handler asks for its permission before it reads the body or the campaign, so whoever lacks
 * it learns nothing of what is there. Changes end by starting a run of the campaigns without
 * waiting for it.
 */
export const campaignRoutes: Routes = (app, server) => {
  const { db } = server;
  // The count stands after the spread, so it wins over the 0 that `complete` stores. A campaign
  // nobody has joined is missing from the map and counts 0.
  const withMembers = (campaign: Campaign) => ({ ...campaign, members: membersOf(db).get(campaign.id) ?? 0 });

  // Before the campaigns: "settings" is none of them.
  app.get(`${path}/settings`, ({ person }) => {
    requirePermission(person, 'campaign_list');
    return { data: settingsOf(db) };
  });
  app.post(`${path}/settings`, ({ person, body }) => {
    requirePermission(person, 'campaign_update');
    const { enabled, smsEnabled, rewardsEnabled } = docOf(body);
    // A setting that was left out keeps its value, but null is not left out: { enabled: true,
    // smsEnabled: null } is refused as a whole, before anything is written.
    const wanted = Object.entries({ enabled, smsEnabled, rewardsEnabled }).filter(([, value]) => value !== undefined);
    if (wanted.some(([, value]) => typeof value !== 'boolean')) throw unreadable(422);
    // Has to come before changeSettings, while settingsOf still gives the old state: only a turn
    // from off to on passes over what fell due, and sending `enabled` again while it is on does
    // nothing here. Paused campaigns are left alone, as the status route does the same for them
    // when they go on.
    if (enabled && !settingsOf(db).enabled) {
      for (const campaign of campaignsOf(db)) if (campaign.status === 'active') passOver(db, campaign, Date.now());
    }
    changeSettings(db, Object.fromEntries(wanted));
    tellOffice(server);
    // Not awaited, since writing to many people would hold up the answer. The run waits its turn
    // behind one already under way for the same database.
    void runCampaigns(server);
    return { data: settingsOf(db) };
  });

  addResource(app, db, {
    path,
    kind: campaignKind,
    record: Campaign,
    permission: 'campaign',
    owner: everybody,
    // Status and creation time stand after what was sent and so override it: a form can't start a
    // campaign by sending "active", only the status route can. Where neither is there yet, it
    // becomes a draft made now.
    complete: (sent, { status = 'draft', createdAt = new Date().toISOString() }) => ({
      ...sent,
      status,
      createdAt,
      // Counted each time.
      members: 0,
    }),
    shown: (entity) => withMembers(Campaign.read(entity)),
    problem: (_id, after) => campaignProblem(Campaign.read(after)),
    // Judges by the record as it was, not by what was sent. No `createdAt` before means that it is
    // being created, and no `after` that it is being deleted. A draft being deleted passes the
    // later checks too, because its steps are then compared with themselves.
    check(_person, id, before, after) {
      const { status, kind, segment, steps } = Campaign.read(before);
      const isMade = before.createdAt !== undefined;
      if (!after && status !== 'draft') throw hasRun;
      if (isMade && after && !isEditable({ status })) throw isRunning;
      // Who joined belongs to the group and the way in which it was taken.
      const isOther = after && (after.kind !== kind || after.segment !== segment);
      if (isMade && isOther && membersOf(db).has(id)) throw hasMembers;
      // A step is known by its place: another one there would go to nobody who has had this one.
      const kept = steps.slice(0, lastStepOut(db, id)).map(({ offsetDays }) => offsetDays);
      const coming = Campaign.read(after ?? before).steps;
      // Only place and day are held fast; the words of a step may still change. If lastStepOut
      // gives 2 for steps on days 0, 3 and 7, then 0, 3, 5 passes, while 0, 5 is refused, and so
      // is 0 alone, where the second place is empty.
      if (kept.some((offsetDays, place) => coming[place]?.offsetDays !== offsetDays)) throw isOut;
    },
  });
  app.get<ById>(`${path}/:id`, ({ person, params }) => {
    requirePermission(person, 'campaign_list');
    return { data: withMembers(findCampaign(db, params.id)) };
  });

  // How many people each group has now, by which the form knows whether a result can come of it.
  app.get(`${path}/groups`, async ({ person }) => {
    requirePermission(person, 'campaign_list');
    const present = hourOf(Date.now());
    const groups = Map.groupBy(await usersOf(db), (user) => segmentOf(user, present));
    // Goes through the known segments and not the groups found, so that an empty group is told as
    // 0 instead of being absent.
    return { data: Object.fromEntries(segments.map((segment) => [segment, groups.get(segment)?.length ?? 0])) };
  });

  app.post<ById>(`${path}/:id/status`, ({ person, params, body }) => {
    requirePermission(person, 'campaign_update');
    const campaign = findCampaign(db, params.id);
    const { status } = docOf(body);
    // Finding it among the statuses allowed from the present one also proves that the unknown
    // value from the body is a real status. Anything else leaves `next` undefined.
    const next = nextStatuses[campaign.status].find((known) => known === status);
    // Sent again after a lost answer, it is so already.
    if (!next && status !== campaign.status) throw notPossible;
    // Without this the next run would set it to done at once. On its last day it can still be
    // started.
    if (next === 'active' && isOver(campaign, Date.now())) throw hasEnded;
    // Must precede setStatus and the run, or the run would send up to a week of missed messages.
    // Started again on day 103, a step of offset 3 is noted as late for somebody who joined on day
    // 98, as it was due on 101; for one who joined on day 100 it is due today and still goes out.
    if (next === 'active') passOver(db, campaign, Date.now());
    if (next) setStatus(db, campaign, next);
    void runCampaigns(server);
    // Read anew, because `campaign` still holds the status from before the change.
    return { data: withMembers(findCampaign(db, params.id)) };
  });

  app.get<ById>(`${path}/:id/preview`, async ({ person, params }) => {
    requirePermission(person, 'campaign_list');
    return { data: await previewOf(db, findCampaign(db, params.id), await usersOf(db), person) };
  });
  app.get<ById>(`${path}/:id/results`, async ({ person, params }) => {
    requirePermission(person, 'campaign_list');
    const campaign = findCampaign(db, params.id);
    // The users are awaited first, so that no wait lies between noting the openings and working
    // out the results.
    const users = new Map((await usersOf(db)).map((user) => [user.id, user]));
    noteOpenings(db);
    return { data: resultsOf(db, campaign, users) };
  });
};

/**
 * The refusals from here on are made once, when the module loads, and thrown by handlers that run
 * only later, so they may stand below them. They are 409 because the request can be read but
 * clashes with the present state of the campaign; a body of the wrong shape gets 422.
 */
const hasRun = new Refusal(409, (t) =>
  t(
    'فقط پیش‌نویس را می‌توان حذف کرد؛ نتیجه‌ی کمپین می‌ماند.',
    'Only a draft can be deleted; the results of a campaign stay.',
    'لا يمكن حذف سوى المسودة؛ تبقى نتائج الحملة.',
  ),
);
const isRunning = new Refusal(409, (t) =>
  t('برای ویرایش، اول کمپین را متوقف کن.', 'Pause the campaign first, then edit it.', 'أوقف الحملة أولًا ثم عدّلها.'),
);
const hasMembers = new Refusal(409, (t) =>
  t(
    'این کمپین عضو دارد؛ نوع و گروهش دیگر تغییر نمی‌کند.',
    'This campaign has members; its kind and group can’t change any more.',
    'لهذه الحملة أعضاء؛ لا يمكن تغيير نوعها ومجموعتها بعد الآن.',
  ),
);
/**
 * Thrown only when a campaign is to become active. The function of the same name that sending.ts
 * imports is another thing.
 */
const hasEnded = new Refusal(409, (t) =>
  t(
    'تاریخ پایان این کمپین گذشته است؛ اول آن را عوض کن.',
    'The end date of this campaign has passed; change it first.',
    'انقضى تاريخ انتهاء هذه الحملة؛ غيّره أولًا.',
  ),
);
const isOut = new Refusal(409, (t) =>
  t(
    'مرحله‌هایی که پیامشان رفته سر جای خود و روز خود می‌مانند. مرحله‌ی تازه را بعد از آن‌ها بگذار.',
    'Steps whose messages went out keep their place and their day. Add new ones after them.',
    'تبقى الخطوات التي أُرسلت رسائلها في مكانها ويومها. أضف الجديدة بعدها.',
  ),
);
const notPossible = new Refusal(409, (t) =>
  t('این تغییر دیگر ممکن نیست.', 'This change isn’t possible any more.', 'لم يعد هذا التغيير ممكنًا.'),
);
