// The office's side of the wallet: what earns coins, who says to have earned some, and the rules of inviting friends.
import { withRials } from '#core/model/coins.ts';
import { imageTypeOf } from '#core/model/image-type.ts';
import { docOf, numberOrNull, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { ReferralCondition, ReferralSettings, ReferralTier } from '#core/model/records/referral-rules.ts';
import { RewardDefinition } from '#core/model/records/reward-definition.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { harmless } from '#server/http/files.ts';
import { notFound, unreadable } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { attachmentsOf, bytesOfAttachment } from '#server/store/attachments.ts';
import type { Database } from '#server/store/database.ts';
import { pageIn } from '#server/store/lists.ts';
import { everybody, listRecords } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { isAbility } from './abilities.ts';
import { approveClaim, claimsIn, findClaim, refuseClaim } from './claims.ts';
import { conditionKind, rewardKind, tierKind } from './given.ts';
import { programmeSetting, referralSettings } from './programme.ts';

const rules = { read: 'moaref_tanzimat', write: 'moaref_tanzimat' };

export const walletOfficeRoutes: Routes = (app, server) => {
  const { db, realtime } = server;
  /** What can be earned has changed: open wallets read it again. */
  const changed = () => realtime.tellAll('notification.table', { tableName: 'kifpool' });

  addResource(app, db, {
    path: '/admin/padash/tarif',
    kind: rewardKind,
    record: RewardDefinition,
    permission: 'padash_tarif',
    owner: everybody,
    editsByPost: true,
    shown: (entity) => withRials(entity, 'mablagh'),
    problem: (id, after) => missing('onvan')(id, after) ?? rewardProblem(RewardDefinition.read({ ...after, id })),
    changed,
  });
  addResource(app, db, {
    path: '/admin/moaref/pelekan',
    kind: tierKind,
    record: ReferralTier,
    permission: rules,
    owner: everybody,
    editsByPost: true,
    shown: (entity) => withRials(entity, 'padash'),
    problem: (id, after) => tierProblem(db, ReferralTier.read({ ...after, id })),
    changed,
  });
  addResource(app, db, {
    path: '/admin/moaref/shart',
    kind: conditionKind,
    record: ReferralCondition,
    permission: rules,
    owner: everybody,
    editsByPost: true,
    problem: (_id, { emkanKey }) => (isAbility(textOf(emkanKey)) ? undefined : nothingCounted),
    changed,
  });

  const settings = () => {
    const shown = withRials({ ...referralSettings(db) }, 'padashHarDaavat', 'padashDaavatShode', 'sagfPadash');
    return { data: { ...shown, updatedAt: findSetting(db, everybody, programmeSetting)?.updatedAt ?? null } };
  };
  app.get('/admin/moaref/tanzimat', ({ person }) => {
    requirePermission(person, rules.read);
    return settings();
  });
  app.post('/admin/moaref/tanzimat', ({ person, body }) => {
    requirePermission(person, rules.write);
    const sent = docOf(body);
    // A cap that nobody could read would be none.
    const numbers = Object.entries(referralSettings(db)).filter(([, value]) => typeof value === 'number');
    const isNumber = (value: unknown) => (numberOrNull(value) ?? -1) >= 0;
    if (numbers.some(([name]) => sent[name] !== undefined && !isNumber(sent[name]))) throw unreadable(422);
    writeSetting(db, everybody, programmeSetting, edited(ReferralSettings, referralSettings(db), sent));
    changed();
    return settings();
  });

  app.get('/admin/padash/daryaft', ({ person, query }) => {
    requirePermission(person, 'padash_darkhast_menu');
    const asked = docOf(query);
    const rows = claimsIn(db, textOf(asked.vaziat) || null);
    return { data: pageIn(rows, { sort: '-createdAt', page: asked.page, limit: asked.limit }) };
  });

  app.get<ById>('/admin/padash/daryaft/:id/madrak-tasvir', ({ person, params: { id } }, reply) => {
    requirePermission(person, 'padash_darkhast_menu');
    const claim = findClaim(db, id);
    const place = { objectType: 'padash_daryaft', objectColumn: 'madrak_tasvir', objectId: id };
    const photo = claim && attachmentsOf(db, { owner: claim.owner, ...place }).at(-1);
    if (!photo) throw notFound;
    const bytes = bytesOfAttachment(db, photo.id);
    return reply.type(imageTypeOf(bytes)!.mime).headers(harmless).send(Buffer.from(bytes));
  });

  app.post<ById>('/admin/padash/daryaft/:id/taeed', ({ person, params }) => {
    requirePermission(person, 'padash_darkhast_taeed');
    approveClaim(server, params.id);
    return { data: {} };
  });

  app.post<ById>('/admin/padash/daryaft/:id/rad', ({ person, params, body }) => {
    requirePermission(person, 'padash_darkhast_rad');
    refuseClaim(server, params.id, textOf(docOf(body).dalil));
    return { data: {} };
  });
};

function rewardProblem({ mablagh, noe, shartKey }: RewardDefinition): TextTriple | undefined {
  if (mablagh <= 0) return nothingPaid;
  return noe === 'khodkar' && !isAbility(shartKey) ? nothingCounted : undefined;
}

function tierProblem(db: Database, { id, tedad, padash }: ReferralTier): TextTriple | undefined {
  if (tedad < 1) return nobodyInvited;
  if (padash <= 0) return nothingPaid;
  const others: readonly Doc[] = listRecords(db, everybody, tierKind)
    .filter((other) => other.id !== id)
    .map(({ doc }) => doc);
  return others.some((other) => other.tedad === tedad) ? secondTier : undefined;
}

const nothingPaid: TextTriple = [
  'مبلغ باید بیشتر از صفر باشد.',
  'The amount has to be more than 0.',
  'يجب أن يكون المبلغ أكبر من 0.',
];
const nothingCounted: TextTriple = ['بگو چه کاری شمرده شود.', 'Say what is to be counted.', 'قل ما الذي يُعدّ.'];
const nobodyInvited: TextTriple = [
  'تعداد دعوت‌ها دست‌کم ۱ است.',
  'It takes at least 1 invite.',
  'يلزم دعوة واحدة على الأقل.',
];
const secondTier: TextTriple = [
  'برای این تعداد دعوت یک پله هست. همان را ویرایش کن.',
  'There is a tier for this number of invites. Edit that one.',
  'توجد مرحلة لهذا العدد من الدعوات. عدّلها.',
];
