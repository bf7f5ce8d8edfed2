// The help with writing announcements, and how the office sets it up.
import { docOf, textOf } from '#core/model/json.ts';
import { AiProfile, longestGuide } from '#core/model/records/ai-profile.ts';
import { isServiceAddress } from '#server/ai/address.ts';
import { whileWaited } from '#server/ai/asker.ts';
import { checkKeyAddress, saveKey } from '#server/ai/keys.ts';
import { askModel } from '#server/ai/models.ts';
import type { Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { Refusal, textsFor } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { everybody } from '#server/store/records.ts';
import { removeSetting, writeSetting } from '#server/store/settings.ts';
import { assist, assistStatus } from './assist.ts';
import { chainOf, profileSetting, savedProfile, shownProfile, typedKey } from './profile.ts';

/** The phone waits for a minute. */
const testMs = 50_000;

/**
 * Two permissions divide these routes: one for getting help with a text, another for seeing,
 * changing and trying the setup. Each handler checks its own before it does anything else.
 */
export const writingHelpRoutes: Routes = (app, server) => {
  const { db } = server;

  app.get('/admin/announcement/ai/status', ({ person }) => {
    requirePermission(person, 'announcement_ai_assist');
    return { data: assistStatus(server) };
  });
  app.post('/admin/announcement/ai/assist', async (request, reply) => {
    requirePermission(request.person, 'announcement_ai_assist');
    return { data: await assist(server, request.body, textsFor(request), whileWaited(reply)) };
  });

  const path = '/admin/ai-profile/announcement';
  app.get(path, ({ person }) => {
    requirePermission(person, 'announcement_ai_setting');
    return { data: shownProfile(db) };
  });
  app.post(path, ({ person, body }) => {
    requirePermission(person, 'announcement_ai_setting');
    const sent = docOf(body);
    // What was sent is laid over the saved profile. The check that follows looks at the result,
    // since a body may hold just some of the fields.
    const profile = edited(AiProfile, savedProfile(db), sent);
    refuseFaulty(profile);
    const { baseUrl } = profile;
    // Comes before the transaction, so that a key that does not fit its address is refused while
    // nothing has been written.
    checkKeyAddress(typedKey(sent), textOf(sent.baseUrl), baseUrl, { baseUrl });
    // Profile and key change together or not at all; otherwise the key of one address could end up
    // beside another.
    db.transaction(() => {
      writeSetting(db, everybody, profileSetting, AiProfile.body(profile));
      saveKey(db, profileSetting, baseUrl, typedKey(sent));
    });
    return { data: shownProfile(db) };
  });
  app.post(`${path}/reset`, ({ person }) => {
    requirePermission(person, 'announcement_ai_setting');
    // One transaction here too, so that no key entry outlives the profile it was saved with.
    db.transaction(() => {
      removeSetting(db, everybody, profileSetting);
      saveKey(db, profileSetting, '', '');
    });
    return { data: shownProfile(db) };
  });

  /** All at once: one after the other would take minutes. */
  app.post(`${path}/test`, async ({ person, body }, reply) => {
    requirePermission(person, 'announcement_ai_setting');
    // The draft is tried as it stands in the form. Nothing on this route saves it.
    const draft = docOf(docOf(body).draft);
    // One signal serves all the questions, as they share one waiting caller.
    const signal = whileWaited(reply);
    const chain = chainOf(db, AiProfile.read(draft), typedKey(draft));
    // The results keep the order of the chain, whichever model answers first. A model that fails
    // is reported as an entry of its own and does not hide the others.
    const results = await Promise.all(
      chain.map(async (link) => {
        // A link may wait for less than the limit but not for more: 20,000 stays, 90,000 becomes
        // 50,000, and a link without a time gets 50,000.
        const timeoutMs = Math.min(link.timeoutMs ?? testMs, testMs);
        const messages = [{ role: 'user', content: 'Answer with the word OK.' }] as const;
        const { error, ms } = await askModel(server, { ...link, timeoutMs }, { messages, signal });
        return { model: link.model, ok: !error, latencyMs: ms, errorClass: error ?? '' };
      }),
    );
    // One model that answers is enough, since the others in the chain are only tried in turn when
    // help is asked for.
    return { data: { anyOk: results.some(({ ok }) => ok), results } };
  });
};

/**
 * Throws on the first fault and returns nothing otherwise, so it has to run before the profile is
 * written. Address and model are required in custom mode only.
 */
function refuseFaulty({ endpointMode, baseUrl, model, instructions }: AiProfile) {
  if (endpointMode === 'custom' && !(isServiceAddress(baseUrl) && model)) {
    throw new Refusal(422, (t) =>
      t(
        'مدل اختصاصی یک نشانی با http یا https و یک شناسه می‌خواهد.',
        'A custom model needs an address with http or https, and a model ID.',
        'يحتاج النموذج المخصص إلى عنوان يبدأ بـ http أو https وإلى معرّف.',
      ),
    );
  }
  // Counts code points and not UTF-16 units, so an emoji that has a length of 2 counts as one. A
  // guide of exactly the longest length passes.
  if (Array.from(instructions).length > longestGuide) {
    throw new Refusal(422, (t) =>
      t(
        `راهنما بلندتر از ${longestGuide} نویسه است.`,
        `The guide is longer than ${longestGuide} characters.`,
        `الدليل أطول من ${longestGuide} حرف.`,
      ),
    );
  }
}
