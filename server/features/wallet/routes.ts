// The wallet: its balance and movements, the rewards that fill it, and whom to call for a top-up.
import type { FastifyRequest } from 'fastify';
import { thanksFor } from '#core/model/campaigns.ts';
import { jalaliMonthName } from '#core/model/jalali.ts';
import { docOf, memberOf, textOf } from '#core/model/json.ts';
import { type AppLanguage, type Texts, textsIn } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { Campaign } from '#core/model/records/campaign.ts';
import type { Routes } from '#server/api/server.ts';
import { numbersToCall } from '#server/features/reference/routes.ts';
import { languageOf, notFound, Refusal, textsFor } from '#server/http/refusal.ts';
import { findPerson, nameOf, requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord } from '#server/store/records.ts';
import { type Claim, claimReward, claimsOf, tellOffice } from './claims.ts';
import { inLanguages } from './given.ts';
import { balanceOf, type Entry, entriesOf, monthBooked, sumOf } from './ledger.ts';
import { findReward, paidUp, paymentOf, periodOf, progressOf, type Reward, rewardsIn } from './rewards.ts';

/** What a campaign gave coins for. */
function campaignThanks(db: Database, id: string) {
  // Gives undefined when no campaign has this id; reasonOf then goes on without a title.
  const campaign = findRecord(db, everybody, 'campaign', id);
  return campaign && memberOf(thanksFor, Campaign.read(entityOf(campaign)).goal.event);
}

/** What a movement was for. */
function reasonOf(db: Database, language: AppLanguage, entry: Entry): string {
  // What `about` holds depends on the kind: the id of a reward or a campaign for 'padash', a
  // number of invites for 'pelekan', and the id of a person for the rest.
  const { kind, about } = entry;
  const t = textsIn[language];
  if (kind === 'padash') {
    // Campaigns book under 'padash' too, so an id that is no reward is looked up among them.
    const title = findReward(db, about)?.title ?? campaignThanks(db, about);
    const month = monthBooked(entry);
    // Either part may be missing. With both the text is "title · month", with one it is that one
    // without the dot, and with neither it is empty.
    const named = [title && t(...title), month && jalaliMonthName(month.month, language)];
    return named.filter(Boolean).join(' · ');
  }
  if (kind === 'pelekan') {
    return t(`جایزه‌ی ${about} دعوت`, `Bonus for ${about} invites`, `مكافأة ${about} دعوات`);
  }
  // Here `about` is a person. With `||` an empty name also becomes "a friend", as does a person
  // who is not found.
  const person = findPerson(db, about);
  const name = (person && nameOf(person)) || t('یک دوست', 'a friend', 'صديق');
  return kind === 'daavat'
    ? t(`دعوت از ${name}`, `You invited ${name}`, `دعوة ${name}`)
    : t(`آمدن با دعوت ${name}`, `You were invited by ${name}`, `الانضمام بدعوة من ${name}`);
}

/**
 * The claims come from the caller, so that they are read once for the whole list and not again for
 * each reward.
 */
function rewardFor(db: Database, t: Texts, owner: string, claims: readonly Claim[], reward: Reward): Doc {
  const { id, title, description, rials, repeat, symbol, link, condition } = reward;
  const period = periodOf(reward);
  const paid = paymentOf(db, owner, id, period);
  // Both the reward and the period must match: a claim made for "1405-09" leaves a monthly reward
  // at 'none' in "1405-10". Of several matches the first one counts, so the order that claimsOf
  // gives matters here.
  const claim = claims.find((made) => made.rewardId === id && made.period === period);
  // A payment outranks the state of any claim. A reward without a condition shows 0 of 0 as its
  // progress.
  return {
    id,
    onvan: t(...title),
    tozihat: t(...description),
    mablaghRial: rials,
    noe: condition ? 'khodkar' : 'dasti',
    tekrar: repeat,
    link: link || null,
    namad: symbol,
    vaziat: paid ? 'taeed' : (claim?.status ?? 'none'),
    daryaftAt: paid?.createdAt ?? null,
    radDalil: claim?.refusal ?? '',
    pishraftFeli: progressOf(db, owner, reward),
    pishraftHadaf: condition?.count ?? 0,
  };
}

/**
 * Title and amount are those kept with the claim, so the reward itself need not be looked up for
 * this answer.
 */
function claimAnswer(t: Texts, claim: Claim): Doc {
  return {
    id: claim.id,
    padashId: claim.rewardId,
    onvan: t(...inLanguages(claim.title)),
    mablaghRial: claim.rials,
    dore: claim.period,
    vaziat: claim.status,
    madrak: claim.note,
    radDalil: claim.refusal,
    barresiAt: claim.reviewedAt,
    createdAt: claim.createdAt,
  };
}

/**
 * The texts come back in the order of the names, which lets the caller take them apart by
 * position.
 */
const sentTexts = ({ body }: FastifyRequest, ...names: readonly string[]) => {
  const sent = docOf(body);
  return names.map((name) => textOf(sent[name]));
};

export const walletRoutes: Routes = (app, server) => {
  const { db } = server;

  // paidUp has to run before the handler: it books what was earned by now, and the balance read
  // afterwards includes it.
  app.get('/kifpool', paidUp(server), ({ person }) => ({ data: { mandeRial: balanceOf(db, person.id) } }));

  app.get('/kifpool/tamas', () => ({ data: { items: numbersToCall(db) } }));

  // The booking in paidUp comes before the permission is checked, so it happens even when the list
  // is then refused.
  app.get('/moaref/etebar', paidUp(server), (request) => {
    const { person } = request;
    requirePermission(person, 'moaref_vaziat');
    const language = languageOf(request);
    return {
      data: entriesOf(db, person.id).map((entry) => ({
        id: String(entry.number),
        mablagh: entry.rials,
        babat: entry.kind,
        sharh: reasonOf(db, language, entry),
        createdAt: entry.createdAt,
      })),
    };
  });

  app.get('/padash', paidUp(server), (request) => {
    const { person } = request;
    requirePermission(person, 'padash_vaziat');
    const t = textsFor(request);
    const claims = claimsOf(db, person.id);
    // The sum covers every 'padash' entry, also those of campaigns and of rewards that are no
    // longer in the list above it.
    return {
      data: {
        padashha: rewardsIn(db).map((reward) => rewardFor(db, t, person.id, claims, reward)),
        jamDaryaftRial: sumOf(entriesOf(db, person.id).filter(({ kind }) => kind === 'padash')),
      },
    };
  });

  app.get('/padash/daryaft', (request) => {
    requirePermission(request.person, 'padash_vaziat');
    const t = textsFor(request);
    return { data: claimsOf(db, request.person.id).map((claim) => claimAnswer(t, claim)) };
  });

  // The opId comes from the app and stays the same when it tries again, which is how claimReward
  // can answer a repeated request with the claim it already made.
  app.post('/padash/darkhast', (request) => {
    const { person } = request;
    requirePermission(person, 'padash_vaziat');
    const [rewardId = '', note = '', opId = ''] = sentTexts(request, 'padashId', 'madrak', 'opId');
    const reward = rewardsIn(db).find(({ id }) => id === rewardId);
    // rewardsIn leaves out inactive rewards, so they cannot be claimed. One with a condition is
    // paid by payEarned and is answered here as if it did not exist.
    if (!reward || reward.condition) throw notFound;
    if (!note || !opId) throw emptyClaim;
    const claim = claimReward(db, person.id, reward, note, opId);
    tellOffice(server);
    return { data: claimAnswer(textsFor(request), claim) };
  });
};

/**
 * It may stand below the routes that throw it, because they read it only when a request comes in,
 * and by then the module has been loaded.
 */
const emptyClaim = new Refusal(422, (t) =>
  t('بنویس کار را کجا می‌شود دید.', 'Say where the task can be seen.', 'اكتب أين يمكن رؤية المهمة.'),
);
