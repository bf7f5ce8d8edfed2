// The office's side of the wallet: what earns coins, who says to have earned some, and the rules of inviting friends.
import { withRials } from '#core/model/coins.ts';
import { inSentence } from '#core/model/format.ts';
import { imageTypeOf } from '#core/model/image-type.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { classifyLink, wholeLink } from '#core/model/links.ts';
import { readAmount } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { ReferralCondition, ReferralSettings, ReferralTier } from '#core/model/records/referral-rules.ts';
import { RewardDefinition } from '#core/model/records/reward-definition.ts';
import { askFirst } from '#server/api/questions.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { harmless } from '#server/http/files.ts';
import { notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import { attachmentsOf, bytesOfAttachment } from '#server/store/attachments.ts';
import type { Database } from '#server/store/database.ts';
import { pageIn } from '#server/store/lists.ts';
import { everybody, listRecords } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { isAbility, peopleWith } from './abilities.ts';
import { approveClaim, claimsIn, findClaim, refuseClaim } from './claims.ts';
import { conditionKind, rewardKind, tierKind } from './given.ts';
import { programmeSetting, referralSettings } from './programme.ts';
import { paymentOf } from './rewards.ts';

/**
 * Reading and writing ask for the same permission. The tiers and conditions hand this to
 * addResource, while the two routes for the settings check it themselves.
 */
const rules = { read: 'moaref_tanzimat', write: 'moaref_tanzimat' };

/**
 * Registers the three editable lists (rewards, tiers, conditions), the settings of the programme
 * and the handling of claims. Lists and settings belong to everybody rather than to a person, and
 * each passes its checks and a possible question before it is stored. Claims are decided in
 * claims.ts; the routes here check the permission and pass the id on.
 */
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
    // A missing title is named first; the amount, the link and the condition are looked at only
    // when there is one.
    problem: (id, after) => missing('onvan')(id, after) ?? rewardProblem(RewardDefinition.read({ ...after, id })),
    // At most one question comes back: a steep rise in the amount goes before the people who would
    // be paid at once.
    question: (id, before, after) =>
      muchMore(before.mablagh, after.mablagh) ??
      paidAtOnce(db, RewardDefinition.read({ ...before, id }), RewardDefinition.read({ ...after, id })),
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
    // The id is read in with the document, so that tierProblem can tell the tier from the others.
    problem: (id, after) => tierProblem(db, ReferralTier.read({ ...after, id })),
    question: (_id, before, after) => muchMore(before.padash, after.padash),
    changed,
  });
  // Has no question, since a condition carries no amount that could rise.
  addResource(app, db, {
    path: '/admin/moaref/shart',
    kind: conditionKind,
    record: ReferralCondition,
    permission: rules,
    owner: everybody,
    editsByPost: true,
    problem: (_id, after) => conditionProblem(ReferralCondition.read(after)),
    changed,
  });

  // Works on a copy of the settings. As long as none were ever written, updatedAt is null.
  const settings = () => {
    const shown = withRials({ ...referralSettings(db) }, 'padashHarDaavat', 'padashDaavatShode', 'sagfPadash');
    return { data: { ...shown, updatedAt: findSetting(db, everybody, programmeSetting)?.updatedAt ?? null } };
  };
  app.get('/admin/moaref/tanzimat', ({ person }) => {
    requirePermission(person, rules.read);
    return settings();
  });
  // The order matters: permission, link, readable values, then the question, and only then the
  // write. A refusal on the way leaves the settings as they were.
  app.post('/admin/moaref/tanzimat', (request) => {
    requirePermission(request.person, rules.write);
    const sent = docOf(request.body);
    // A cap that nobody could read would be none, and a programme neither on nor off would stop.
    const isMisread = ([name, value]: readonly [string, unknown]) =>
      (typeof value === 'number' && !isWhole(sent[name])) ||
      (typeof value === 'boolean' && typeof sent[name] !== 'boolean');
    const link = textOf(sent.linkPaye);
    // An empty link passes. Any other has to lead outside, which is stricter than for a reward,
    // where every link that classifyLink knows will do.
    if (link && classifyLink(wholeLink(link))?.kind !== 'outside') throw new Refusal(422, (t) => t(...leadsNowhere));
    // Goes through the known settings, not through what was sent, so unknown names are ignored and
    // names left out are not checked. The present value tells the expected type: a cap of 2.5 is
    // refused, and so is a switch sent as text.
    const settled = Object.entries(referralSettings(db)).filter(([name]) => sent[name] !== undefined);
    if (settled.some(isMisread)) throw unreadable(422);
    const [before, after] = [referralSettings(db), edited(ReferralSettings, referralSettings(db), sent)];
    // The two bonuses are compared one after the other, and only the first steep rise is asked
    // about. The cap raises no question.
    askFirst(
      request,
      muchMore(before.padashHarDaavat, after.padashHarDaavat) ??
        muchMore(before.padashDaavatShode, after.padashDaavatShode),
    );
    // Stores the whole set, with the values that were not sent carried over from before. The
    // answer is read back from the store afterwards.
    writeSetting(db, everybody, programmeSetting, after);
    changed();
    return settings();
  });

  app.get('/admin/padash/daryaft', ({ person, query }) => {
    requirePermission(person, 'padash_darkhast_menu');
    const asked = docOf(query);
    // An empty status becomes null, which claimsIn takes as no filter, so claims of every status
    // are listed.
    const rows = claimsIn(db, textOf(asked.vaziat) || null);
    return { data: pageIn(rows, { sort: '-createdAt', page: asked.page, limit: asked.limit }) };
  });

  app.get<ById>('/admin/padash/daryaft/:id/madrak-tasvir', ({ person, params: { id } }, reply) => {
    requirePermission(person, 'padash_darkhast_menu');
    const claim = findClaim(db, id);
    const place = { objectType: 'padash_daryaft', objectColumn: 'madrak_tasvir', objectId: id };
    // The photo is filed under the person who made the claim, not under the one who looks at it,
    // so the claim has to be found first. The last of several counts. An unknown claim and a claim
    // without a photo give the same notFound.
    const photo = claim && attachmentsOf(db, { owner: claim.owner, ...place }).at(-1);
    if (!photo) throw notFound;
    const bytes = bytesOfAttachment(db, photo.id);
    // The type is told from the bytes themselves.
    return reply.type(imageTypeOf(bytes)!.mime).headers(harmless).send(Buffer.from(bytes));
  });

  // A claim that is no longer open is refused with a 409, so a second approval pays nothing.
  // Approving and rejecting need permissions of their own.
  app.post<ById>('/admin/padash/daryaft/:id/taeed', ({ person, params }) => {
    requirePermission(person, 'padash_darkhast_taeed');
    approveClaim(server, params.id);
    return { data: {} };
  });

  // Without a reason refuseClaim throws before anything is written, and the claim stays open.
  app.post<ById>('/admin/padash/daryaft/:id/rad', ({ person, params, body }) => {
    requirePermission(person, 'padash_darkhast_rad');
    refuseClaim(server, params.id, textOf(docOf(body).dalil));
    return { data: {} };
  });
};

/**
 * Zero passes here, as a setting may be 0. Amounts that are paid out go through isPaid, which asks
 * for more than that.
 */
const isWhole = (value: unknown) => {
  const number = amountOrNull(value);
  return number !== null && number >= 0 && Number.isInteger(number);
};
/** A zero too many is paid to everybody, and nobody gives it back. */
function muchMore(known: unknown, given: unknown): TextTriple | undefined {
  // Asks only above three times the known amount: from 10,000 to 30,000 goes through, 30,001 is
  // asked about. Where the known amount is 0 there is nothing to compare with, and no question
  // comes.
  const [there, here] = [readAmount(known), readAmount(given)];
  if (there <= 0 || here <= there * 3) return;
  const [before, after] = [there, here].map(inSentence);
  return [
    `مبلغ ${before} وارنوکوین بود و ${after} می‌شود. به هر کس که آن را بگیرد همین پرداخت می‌شود.`,
    `It was ${before} VarnuCoin and becomes ${after}. Everybody who earns it is paid that.`,
    `كان المبلغ ${before} وارنوكوين وسيصبح ${after}. يُدفع هذا لكل من يكسبه.`,
  ];
}

/** Whoever has done already what a reward is for gets it with the next look into the wallet. */
function paidAtOnce(db: Database, before: RewardDefinition, after: RewardDefinition): TextTriple | undefined {
  const { id, noe, tekrar, shartKey, shartMeghdar, faal, gozashte, mablagh } = after;
  // Any one of these rules out payment at once: the reward is off, is not 'khodkar', is not of the
  // 'yekbar' sort, leaves out earlier deeds, or names nothing that can be counted.
  if (!faal || noe !== 'khodkar' || tekrar !== 'yekbar' || !gozashte || !isAbility(shartKey)) return;
  // Nobody new is reached when the same reward was already running with the same or a lower count.
  // From 3 to 5 needs no question, since whoever did it five times had done it three times; from 5
  // to 3 does. A changed amount alone does not matter here.
  const isAsBefore =
    before.mablagh > 0 &&
    before.faal &&
    before.gozashte &&
    before.noe === noe &&
    before.tekrar === tekrar &&
    before.shartKey === shartKey &&
    before.shartMeghdar <= shartMeghdar;
  if (isAsBefore) return;
  // Whoever was paid for this reward already is left out; the empty period is the one of a reward
  // without a month. If 12 people have done it and 4 were paid, 8 remain, and at 5000 each the
  // question names 40,000.
  const people = peopleWith(db, { ability: shartKey, count: shartMeghdar }).filter(
    (owner) => !paymentOf(db, owner, id, ''),
  ).length;
  if (people === 0) return;
  const [count, sum] = [people, people * mablagh].map(inSentence);
  return [
    `${count} نفر همین حالا این کار را کرده‌اند و روی هم ${sum} وارنوکوین می‌گیرند. اگر نمی‌خواهی، «کارهای گذشته هم حساب شود» را خاموش کن.`,
    `Already ${count} people have earned this: ${sum} VarnuCoin at once. If you don’t want that, switch “Earlier deeds count, too” off.`,
    `${count} أشخاص فعلوا هذا من قبل وسيحصلون معًا على ${sum} وارنوكوين. إن لم ترد ذلك، فأوقف «تُحسب الأعمال السابقة أيضًا».`,
  ];
}

/**
 * Used for rewards and tiers alike, so that neither can be stored with nothing, a fraction or less
 * than zero to pay.
 */
const isPaid = (coins: number) => coins > 0 && isWhole(coins);

/**
 * The first problem found is the one shown. A blank link is allowed. Only a 'khodkar' reward needs
 * a condition, so for others shartKey and shartMeghdar are not looked at.
 */
function rewardProblem({ mablagh, noe, shartKey, shartMeghdar, link }: RewardDefinition): TextTriple | undefined {
  if (!isPaid(mablagh)) return nothingPaid;
  if (link.trim() && !classifyLink(wholeLink(link))) return leadsNowhere;
  return noe === 'khodkar' ? conditionProblem({ emkanKey: shartKey, meghdar: shartMeghdar }) : undefined;
}

/** What is done less than once has been done by everybody. */
function conditionProblem({ emkanKey, meghdar }: { emkanKey: string | null; meghdar: number }): TextTriple | undefined {
  // Also catches null, when no ability was chosen. Rewards and invitation conditions share this
  // check, which keeps both to names that can be counted.
  if (!isAbility(emkanKey)) return nothingCounted;
  return meghdar < 1 ? neverDone : undefined;
}

function tierProblem(db: Database, { id, tedad, padash }: ReferralTier): TextTriple | undefined {
  if (tedad < 1) return nobodyInvited;
  if (!isPaid(padash)) return nothingPaid;
  // The tier itself is left out, otherwise saving it with an unchanged number would clash with its
  // own stored record. Tiers that are switched off still take up their number.
  const others: readonly Doc[] = listRecords(db, everybody, tierKind)
    .filter((other) => other.id !== id)
    .map(({ doc }) => doc);
  return others.some((other) => other.tedad === tedad) ? secondTier : undefined;
}

/**
 * Each of these texts stands in the order Persian, English, Arabic, which is how t(...) takes
 * them.
 */
const nothingPaid: TextTriple = [
  'مبلغ باید عددی کامل و بیشتر از صفر باشد.',
  'The amount has to be a whole number, more than 0.',
  'يجب أن يكون المبلغ عددًا صحيحًا أكبر من 0.',
];
const leadsNowhere: TextTriple = [
  'این لینک به جایی نمی‌رسد. نمونه: https://varnu.ir',
  'This link leads nowhere. Example: https://varnu.ir',
  'هذا الرابط لا يؤدي إلى أي مكان. مثال: https://varnu.ir',
];
const nothingCounted: TextTriple = ['بگو چه کاری شمرده شود.', 'Say what is to be counted.', 'قل ما الذي يُعدّ.'];
/**
 * Goes with the lower bound in conditionProblem; the words and the 1 there have to agree.
 */
const neverDone: TextTriple = [
  'دست‌کم یک بار لازم است.',
  'It has to be done at least once.',
  'يلزم مرة واحدة على الأقل.',
];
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
