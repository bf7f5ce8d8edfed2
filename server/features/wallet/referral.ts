// Inviting friends to the app: a person's code, who came with it, and the code with which the person came.
import type { FastifyRequest } from 'fastify';
import { docOf, textOf } from '#core/model/json.ts';
import { findInvited, inviteCodeOf, inviteLink } from '#server/api/invite-codes.ts';
import type { Routes } from '#server/api/server.ts';
import { notFound, textsFor } from '#server/http/refusal.ts';
import { findPerson, nameOf, requirePermission } from '#server/people/people.ts';
import { type Condition, countOf, titleOf } from './abilities.ts';
import { entriesOf, sumOf } from './ledger.ts';
import { isProgrammeRunning, programmeOf, referralSettings } from './programme.ts';
import { confirmFriend, enterCode, lastChanceToEnter, type Referral, referralOf, referralsBy } from './referrals.ts';
import { paidUp } from './rewards.ts';

/** Anybody may ask whether a link still leads somewhere. */
export const openReferralRoutes: Routes = (app, server) => {
  app.get<{ Params: { code: string } }>('/moaref/peek/:code', (request) => {
    // The answer is the same for every code that is found and tells nothing about its owner.
    if (!findInvited(server, request, 'person', request.params.code)) throw notFound;
    return { data: { motabar: true } };
  });
};

/**
 * Keeps the first four and the last two digits: 09120000311 becomes 0912***11.
 */
const covered = (mobile: string) => `${mobile.slice(0, 4)}***${mobile.slice(-2)}`;

export const referralRoutes: Routes = (app, server) => {
  const { db } = server;

  // Friends take their first steps in any part of the app.
  app.addHook('onSend', async ({ method, person }, { statusCode }) => {
    // Only a POST that succeeded can have brought a friend further. Returning nothing leaves the
    // reply as it is.
    if (method !== 'POST' || statusCode >= 300) return;
    try {
      // Runs after each such POST of anybody; it returns early for a person without a referral or
      // with a confirmed one, so repeating it pays nobody twice.
      confirmFriend(server, person);
    } catch (error) {
      // What the friend saved is saved; the next change tries again.
      console.error('An invitation could not be confirmed:', error);
    }
  });

  // The status comes from the stored confirmation, the progress from today's conditions. A friend
  // confirmed earlier can therefore show unfinished steps once the office asks for more.
  function friendOf(request: FastifyRequest, conditions: readonly Condition[], { friend: id, confirmedAt }: Referral) {
    const t = textsFor(request);
    const friend = findPerson(db, id);
    // Each step is capped at its goal, so that zeal in one cannot hide a gap in another: with
    // goals 3 and 1, somebody who did 5 and 0 stands at 3 of 4, not 5 of 4.
    const steps = conditions.map(({ ability, count }) => ({
      key: ability,
      onvan: t(...titleOf(ability)),
      feli: Math.min(countOf(db, id, ability), count),
      hadaf: count,
    }));
    const sum = (part: 'feli' | 'hadaf') => steps.reduce((total, step) => total + step[part], 0);
    return {
      id,
      vaziat: confirmedAt ? 'taeed_shode' : 'sabt_shode',
      nam: friend ? nameOf(friend) : '',
      mobile: friend ? covered(friend.mobile) : '',
      pishraftFeli: sum('feli'),
      pishraftHadaf: sum('hadaf'),
      shartha: steps,
    };
  }

  app.get('/moaref/vaziat', paidUp(server), (request) => {
    const { person } = request;
    requirePermission(person, 'moaref_vaziat');
    const t = textsFor(request);
    const programme = programmeOf(db);
    // The office's own message places the code and the link itself, through {code} and {link}; the
    // standard one gets the link on a line below it.
    const { matnEshterakGozari: ownMessage, linkPaye } = referralSettings(db);
    const code = inviteCodeOf(db, 'person', person.id);
    // A base ending in = or / takes the code directly, as in a query or a path; any other gets a
    // slash between.
    const link = linkPaye ? linkPaye + (/[=/]$/.test(linkPaye) ? '' : '/') + code : inviteLink(request, code);
    const invited = referralsBy(db, person.id);
    const confirmed = invited.filter(({ confirmedAt }) => confirmedAt).length;
    // The bonuses are sorted by number of friends, so the first one above the count is the
    // nearest: with tiers at 3 and 10 and 3 confirmed, it is 10. Past the last tier there is none,
    // and pelekanBadi is null.
    const bonus = programme.bonuses.find(({ friends }) => friends > confirmed);
    // Read once for both sums. The earned sum takes the same two kinds that payBoth holds against
    // the limit; coins for having been invited count only in the balance.
    const entries = entriesOf(db, person.id);
    const inviter = referralOf(db, person.id)?.inviter;
    const message = t(
      'با وارنو می‌دانم پولم کجا می‌رود. با این لینک بیا تا هر دو وارنوکوین بگیریم:',
      'With Varnu I know where my money goes. Join with this link and we both get VarnuCoin:',
      'مع وارنو أعرف أين يذهب مالي. انضم بهذا الرابط لنحصل معًا على وارنوكوين:',
    );
    return {
      data: {
        faal: isProgrammeRunning(db),
        code,
        link,
        matnEshterakGozari: ownMessage
          ? ownMessage.replaceAll('{code}', code).replaceAll('{link}', link)
          : `${message}\n${link}`,
        mandeRial: sumOf(entries),
        kasbShodeRial: sumOf(entries.filter(({ kind }) => kind === 'daavat' || kind === 'pelekan')),
        padashHarDaavatRial: programme.forInviter,
        tedadTaeed: confirmed,
        shartha: programme.conditions.map(({ ability, count }) => ({
          key: ability,
          onvan: t(...titleOf(ability)),
          meghdar: count,
        })),
        moarefeMan: inviter ? inviteCodeOf(db, 'person', inviter) : null,
        mohlatSabtKod: lastChanceToEnter(db, person),
        daavatha: invited.map((referral) => friendOf(request, programme.conditions, referral)),
        pelekanBadi: bonus
          ? { tedad: bonus.friends, feli: confirmed, padashRial: bonus.rials, onvan: bonus.title }
          : null,
      },
    };
  });

  app.post('/moaref/sabt', (request) => {
    const { person, body } = request;
    requirePermission(person, 'moaref_sabt');
    // An unknown code arrives as undefined and is refused inside enterCode. The hook above runs
    // after this POST too, so a friend who has already taken all the steps can be confirmed by
    // entering the code.
    enterCode(server, person, findInvited(server, request, 'person', textOf(docOf(body).code)));
    return { data: {} };
  });
};
