// What people answered when they were asked how they like the app, and whom the office has asked.
import { isoDateText } from '#core/model/jalali.ts';
import { docOf, wholeOrZero } from '#core/model/json.ts';
import { AppRating, policyFields, policyLimits, RatingSettings } from '#core/model/rating.ts';
import type { Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { unreadable } from '#server/http/refusal.ts';
import { findPerson, nameOf, requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { pageIn } from '#server/store/lists.ts';
import { entityOf, everybody, listRecords } from '#server/store/records.ts';
import { findSetting, removeSetting, writeSetting } from '#server/store/settings.ts';
import { policyOf, ratingKind, ratingSetting } from './routes.ts';

/**
 * A rating that has stars and a time. Past the isAnswer filter, averages and day groups need no
 * null checks.
 */
type Answer = AppRating & { readonly setare: number; readonly answeredAt: string };

const ratingsIn = (db: Database) =>
  listRecords(db, everybody, ratingKind).map((found) => AppRating.read(entityOf(found)));
/**
 * Someone who was shown the question or put it off has a record too, with these members still
 * null, so both are tested before a record counts as an answer.
 */
const isAnswer = (rating: AppRating): rating is Answer => rating.setare !== null && rating.answeredAt !== null;

export const ratingOfficeRoutes: Routes = (app, { db, realtime }) => {
  // Reads the store at every call, so after a write or a reset it gives the new state. isCustom
  // tells whether a setting is stored at all, even one equal to the defaults.
  const config = () => ({
    data: { ...policyOf(db), isCustom: findSetting(db, everybody, ratingSetting) !== undefined },
  });

  // Both ways of changing the policy end here, after their write, so whoever hears the notice and
  // reads again gets the new policy.
  function changed() {
    realtime.tellAll('notification.table', { tableName: ratingKind });
    return config();
  }

  app.get('/admin/app-rating', ({ person, query }) => {
    requirePermission(person, 'app_rating_list');
    // Without maxSetare the bound is 5, the top of the scale, so no answer is left out.
    const { maxSetare = 5 } = docOf(query);
    const most = wholeOrZero(maxSetare);
    const answers = ratingsIn(db)
      .filter(isAnswer)
      .filter(({ setare }) => setare <= most)
      .map((answer) => ({ ...answer, userName: nameIn(db, answer.id) }));
    // The query is spread after the default, so a sort it names replaces newest first.
    return { data: pageIn(answers, { sort: '-answeredAt', ...docOf(query) }) };
  });

  app.get('/admin/app-rating/stats', ({ person }) => {
    requirePermission(person, 'app_rating_list');
    return { data: { ...countsOf(ratingsIn(db)), astaneMosbat: policyOf(db).siasat.astaneMosbat } };
  });

  app.get('/admin/app-rating/config', ({ person }) => {
    requirePermission(person, 'app_rating_list');
    return config();
  });

  app.post('/admin/app-rating/config', ({ person, body }) => {
    requirePermission(person, 'app_rating_update');
    const { faal, siasat } = policyOf(db);
    // The policy is laid flat beside faal so that the edit works on single members, then split
    // again for storing. Members that the body does not change keep the value in force now.
    const { faal: isOn, ...policy } = edited(RatingSettings, { faal, ...siasat }, docOf(body));
    // Checks the merged policy and not just what was sent, with both limits included. It has to
    // come before the write, so that a refused edit leaves the stored setting as it was.
    const isWithin = policyFields.every((name) => {
      const [least, most] = policyLimits[name];
      return policy[name] >= least && policy[name] <= most;
    });
    if (!isWithin) throw unreadable(422);
    writeSetting(db, everybody, ratingSetting, { faal: isOn, siasat: policy });
    return changed();
  });

  app.post('/admin/app-rating/config/reset', ({ person }) => {
    requirePermission(person, 'app_rating_update');
    // Without a stored setting, policyOf falls back to the defaults, so nothing has to be written
    // in its place.
    removeSetting(db, everybody, ratingSetting);
    return changed();
  });
};

/**
 * A rating is stored under the id of the person who gave it. If that person can't be found, the
 * answer stays in the list with an empty name.
 */
function nameIn(db: Database, id: string): string {
  const person = findPerson(db, id);
  return person ? nameOf(person) : '';
}

const trendDays = 30;

/**
 * One pass of figures over all ratings, most of them over the answers among them. Someone who
 * answered counts as asked even if no showing was recorded, so pasokhDade can't exceed porside.
 */
function countsOf(ratings: readonly AppRating[]) {
  const answers = ratings.filter(isAnswer);
  const byDay = Map.groupBy(answers, ({ answeredAt }) => isoDateText(answeredAt));
  const byStore = Map.groupBy(answers, ({ dargah }) => dargah);
  return {
    porside: ratings.filter((rating) => rating.porside > 0 || isAnswer(rating)).length,
    pasokhDade: answers.length,
    miangin: averageOf(answers),
    beForushgahRaft: ratings.filter(({ storeOpenedAt }) => storeOpenedAt !== null).length,
    digarNapors: ratings.filter(({ digarNapors }) => digarNapors).length,
    baMatn: answers.filter(({ nazar }) => nazar).length,
    tozi: [5, 4, 3, 2, 1].map((setare) => ({
      setare,
      tedad: answers.filter((answer) => answer.setare === setare).length,
    })),
    dargahha: [...byStore]
      .map(([dargah, from]) => ({ dargah, tedad: from.length, miangin: averageOf(from) }))
      .sort((a, b) => b.tedad - a.tedad),
    ravand: lastDays(trendDays).map((ruz) => {
      // Days without answers stay in the trend, with a count of 0 and no mean, so it has 30
      // entries whatever came in.
      const of = byDay.get(ruz) ?? [];
      return { ruz, tedad: of.length, miangin: averageOf(of) };
    }),
  };
}

/**
 * Gives null for an empty list, where dividing would give NaN and a 0 would look like a terrible
 * mark.
 */
const averageOf = (answers: readonly Answer[]) =>
  answers.length > 0 ? answers.reduce((sum, { setare }) => sum + setare, 0) / answers.length : null;

function lastDays(count: number): readonly string[] {
  const today = new Date();
  // Counts calendar days back and lets Date carry a day below 1 into the month before. With a
  // count of 30 on the 10th, place 0 asks for day -19 and place 29 for day 10, which is today.
  // Subtracting 24 hours at a time could miss or repeat a day where clocks change.
  return Array.from({ length: count }, (_, place) =>
    isoDateText(new Date(today.getFullYear(), today.getMonth(), today.getDate() - count + 1 + place)),
  );
}
