// How people like the app: when they may be asked, and what they answer. What they write begins a conversation.
import { newId } from '#core/model/ids.ts';
import { docOf, memberOf, textOf, textOrNull, wholeOrZero } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import { AppRating, mayAskToRate, type RatingPolicy, readRatingPolicy } from '#core/model/rating.ts';
import type { Doc } from '#core/model/record.ts';
import type { Routes } from '#server/api/server.ts';
import { storePagesIn } from '#server/features/releases/routes.ts';
import { beginThread } from '#server/features/support/begin.ts';
import { readMessage } from '#server/features/support/sent.ts';
import { textsFor, unreadable } from '#server/http/refusal.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord, writeRecord } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';

/**
 * The office's list reads ratings by this kind, and its notice of a changed policy carries the
 * same name.
 */
export const ratingKind = 'app-rating';
/** What the office settled about the question: "faal", and the members of the policy in "siasat". */
export const ratingSetting = 'appRating';

/**
 * Works without a stored setting: the question is on unless faal is exactly false, and
 * readRatingPolicy gets undefined and supplies the defaults.
 */
export const policyOf = (db: Database): { readonly faal: boolean; readonly siasat: RatingPolicy } => {
  const { faal, siasat } = docOf(findSetting(db, everybody, ratingSetting)?.value);
  return { faal: faal !== false, siasat: readRatingPolicy(siasat) };
};

/**
 * Each person has at most one rating, kept under everybody with the person's id as key, so the
 * office can list them together. Before the first reaction there is no record, and an empty rating
 * with that id takes its place.
 */
function ratingOf(db: Database, { id }: Person): AppRating {
  const found = findRecord(db, everybody, ratingKind, id);
  return AppRating.read(found ? entityOf(found) : { id });
}

type Sent = ReturnType<typeof readMessage>;

/** What each kind of answer changes, besides where it came from. */
const answers: Readonly<Record<string, (rating: AppRating, sent: Doc, now: string) => Partial<AppRating>>> = {
  // Showing the question raises the count and starts the wait. Putting it off moves the time
  // alone, so one showing followed by a snooze counts once towards the cap.
  shown: ({ porside }, _sent, now) => ({ porside: porside + 1, porsideAt: now }),
  answered: (_rating, { setare }, now) => ({ setare: starsIn(setare), answeredAt: now }),
  snoozed: (_rating, _sent, now) => ({ porsideAt: now }),
  never: () => ({ digarNapors: true }),
  store_opened: (_rating, _sent, now) => ({ storeOpenedAt: now }),
};

/**
 * Refuses by throwing, before the caller has begun a conversation or written anything.
 */
function starsIn(value: unknown): number {
  const stars = wholeOrZero(value);
  if (stars < 1 || stars > 5) throw unreadable(422);
  return stars;
}

export const ratingRoutes: Routes = (app, server) => {
  const { db } = server;

  function statusFor(person: Person, dargah: string) {
    const { faal, siasat } = policyOf(db);
    const rating = ratingOf(db, person);
    // Two stores have a page to send people to. For another dargah, forushgah is left out of the
    // answer entirely.
    const page = dargah === 'bazaar' || dargah === 'myket' ? storePagesIn(db)[dargah] : undefined;
    const { setare, conversationId } = rating;
    // mojazBePorsesh comes from the rating and the policy and does not take faal into account;
    // faal goes out beside it.
    const vaziat = { setare, conversationId, mojazBePorsesh: mayAskToRate(rating, siasat, Date.now()) };
    return { data: { faal, siasat, vaziat, ...(page && { forushgah: { noe: dargah, url: page } }) } };
  }

  /** The support team answers there. */
  function beginConversation({ id: ownerId }: Person, t: Texts, stars: number, content: Sent) {
    // The threshold itself counts as satisfied: with astaneMosbat at 4, three stars make a
    // complaint and four a suggestion.
    const category = stars < policyOf(db).siasat.astaneMosbat ? 'complaint' : 'suggestion';
    const subject = t(`امتیاز به وارنو: ${stars} از ۵`, `Rating of Varnu: ${stars} of 5`, `تقييم وارنو: ${stars} من 5`);
    const thread = { id: newId(), type: 'feedback', ownerId, category, subject, priority: 'normal' } as const;
    return beginThread(server, thread, content).id;
  }

  app.get('/app-rating', ({ person, query }) => statusFor(person, textOf(docOf(query).dargah)));

  app.post('/app-rating', (request) => {
    const { person } = request;
    const sent = docOf(request.body);
    // The kind of answer is text from the phone, so one that the table lacks gives no change and
    // is refused.
    const change = memberOf(answers, textOf(sent.noe));
    if (!change) throw unreadable(422);
    const before = ratingOf(db, person);
    const [dargah, appVersion, platform] = [textOf(sent.dargah), textOf(sent.appVersion), textOf(sent.platform)];
    // Starts from the stored rating, so a later reaction keeps earlier stars and their
    // conversation. The change is spread last and touches just its own members. Stars are checked
    // here, ahead of the conversation below.
    const changed = { ...before, dargah, appVersion, platform, ...change(before, sent, new Date().toISOString()) };
    const nazar = textOrNull(sent.nazar);
    // A comment that is missing or empty begins no conversation and leaves an earlier comment in
    // place.
    const message = nazar && readMessage(db, person, { content: nazar });
    // The conversation has to begin before the record is written, because its id is stored with
    // the rating. The stars may come from an earlier answer; with none at all they count as 0,
    // which lies below any threshold above that.
    const rating = message
      ? {
          ...changed,
          nazar,
          conversationId: beginConversation(person, textsFor(request), changed.setare ?? 0, message),
        }
      : changed;
    // The id is the key of the record, so it is taken out of the document.
    const { id: _, ...doc } = AppRating.toJson(rating);
    writeRecord(db, everybody, ratingKind, person.id, { doc });
    // Reads the rating back from the store, so the phone sees the state after this reaction,
    // including whether it may ask again.
    return statusFor(person, dargah);
  });
};
