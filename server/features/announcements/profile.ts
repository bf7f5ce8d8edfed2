// Which language models help to write announcements, and in which voice.
import type { AiLinkRole } from '#core/model/enums/staff.ts';
import { docOf, textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { AiProfile } from '#core/model/records/ai-profile.ts';
import { hostOf, isServiceAddress } from '#server/ai/address.ts';
import { canSaveKey, findKey } from '#server/ai/keys.ts';
import { isResting, type Model } from '#server/ai/models.ts';
import { officeModel } from '#server/ai/service.ts';
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';

/** The name of the setting and of its key. */
export const profileSetting = 'announcementAi';

/**
 * These fill the gaps of a profile in two places: savedProfile puts in the instructions, chainOf
 * the numbers. The timeout is in seconds here and becomes milliseconds there, 45 turning into
 * 45000.
 */
const defaults = {
  instructions: `تو نویسنده‌ی اطلاعیه‌های وارنو هستی، برنامه‌ای برای پول خانواده.
با یک نفر و صمیمی حرف بزن («تو»)، فارسی نوشتاری و با نیم‌فاصله بنویس.
اول بگو چه شده، بعد چه می‌شود کرد. کوتاه، بدون اغراق و بدون ترساندن.
متنی را که به زبان دیگری است، به همان زبان بنویس.`,
  temperature: 0.5,
  maxTokens: 2000,
  timeoutSec: 45,
  fastMode: true,
};

export const savedProfile = (db: Database): AiProfile => {
  const saved = findSetting(db, everybody, profileSetting)?.value;
  // Spread before the saved document, so these two hold only until something else is saved.
  const usual = { instructions: defaults.instructions, inheritFallback: true };
  // The flag comes last, so that a field of the same name in the saved document cannot decide it.
  return AiProfile.read({ ...usual, ...docOf(saved), customized: saved !== undefined });
};

interface Link extends Model {
  readonly role: AiLinkRole;
}

/**
 * Whom to ask, one after the other.
 * @param typed the key that was typed and not saved yet; an empty one means none
 */
export function chainOf(db: Database, profile: AiProfile, typed?: string): readonly Link[] {
  const { endpointMode, baseUrl, model, fallbackModels, inheritFallback } = profile;
  // With ?? only a missing number gets its default: a temperature of 0 stays 0.
  const shared = {
    maxTokens: profile.maxTokens ?? defaults.maxTokens,
    temperature: profile.temperature ?? defaults.temperature,
    timeoutMs: 1000 * (profile.timeoutSec ?? defaults.timeoutSec),
    isFast: profile.fastMode,
  };
  const office = officeModel(db);
  // The shared values are spread after those of the office, so the limits of this profile hold for
  // the office's model as well.
  const inherited: readonly Link[] = office ? [{ ...office, ...shared, role: 'inherited' }] : [];
  const isCustom = endpointMode === 'custom';
  // A typed key wins even when it is empty, since '' is not nullish. Only undefined leads to the
  // stored key, which is looked up together with the address.
  const apiKey = typed ?? findKey(db, profileSetting, baseUrl)?.key;
  const own: readonly Link[] =
    isCustom && isServiceAddress(baseUrl) && model ? [{ baseUrl, apiKey, model, ...shared, role: 'primary' }] : [];
  const [first] = isCustom ? own : inherited;
  // Fallbacks take over the address and key of the first link and differ in the model name.
  // Without a first link there are none.
  const fallbacks = first ? fallbackModels.map((name): Link => ({ ...first, model: name, role: 'fallback' })) : [];
  // A custom model A with fallback B and an office model O gives A, B, O if inheritFallback is on.
  // In the other mode the office's model already stands first and is not added again. If the
  // custom settings are incomplete, O may be the whole chain.
  return [...(first ? [first] : []), ...fallbacks, ...(isCustom && inheritFallback ? inherited : [])];
}

/** The settings with what the server knows about them. */
export function shownProfile(db: Database): Doc {
  const profile = savedProfile(db);
  // Built without a typed key, so what is shown is the stored state.
  const chain = chainOf(db, profile);
  const office = officeModel(db);
  const key = findKey(db, profileSetting, profile.baseUrl);
  return {
    feature: 'announcement',
    ...AiProfile.body(profile),
    customized: profile.customized,
    status: !profile.enabled ? 'disabled' : chain.length > 0 ? 'ready' : 'notConfigured',
    hasApiKey: key !== undefined,
    apiKeyHint: key?.hint ?? '',
    defaults,
    inherited: { ready: office !== undefined, host: hostOf(office?.baseUrl ?? ''), model: office?.model ?? '' },
    chain: chain.map((link) => ({
      model: link.model,
      host: hostOf(link.baseUrl),
      role: link.role,
      coolingDown: isResting(db, link),
    })),
    canSaveKey: canSaveKey(db),
  };
}

/** Left out, the stored key stays; an empty one removes it. */
export const typedKey = (body: Doc): string | undefined =>
  typeof body.apiKey === 'string' ? (textOrNull(body.apiKey) ?? '') : undefined;
