// The service of models that the office has set up, which every feature uses unless it has one of its own.
import { docOf, textOrNull } from '#core/model/json.ts';
import { AiService } from '#core/model/records/ai-service.ts';
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';
import { isServiceAddress } from './address.ts';
import { findKey } from './keys.ts';
import type { Model } from './models.ts';
import type { Service } from './request.ts';

/** The name of the setting, and of the key to the text models. */
export const serviceSetting = 'aiService';
export const imageKey = 'aiService.image';

export const isSetUp = (db: Database): boolean => findSetting(db, everybody, serviceSetting) !== undefined;

export const serviceSettings = (db: Database): AiService =>
  AiService.read(docOf(findSetting(db, everybody, serviceSetting)?.value));

/** Where its models are asked; undefined while none is set up. */
export function officeService(db: Database): Service | undefined {
  const { baseUrl } = serviceSettings(db);
  return isServiceAddress(baseUrl) ? { baseUrl, apiKey: findKey(db, serviceSetting, baseUrl)?.key } : undefined;
}

/** The model of the office for texts, or the one for whole articles. */
export function officeModel(db: Database, use: 'text' | 'article' = 'text'): Model | undefined {
  const service = officeService(db);
  const { model, writerModel, timeoutSec, temperature, maxTokens } = serviceSettings(db);
  const name = (use === 'article' && textOrNull(writerModel)) || model;
  return service && name
    ? { ...service, model: name, timeoutMs: timeoutSec * 1000, temperature, maxTokens }
    : undefined;
}

/** Where pictures are drawn. A key for it counts first, then that of the texts where both live at one place. */
export function imageService(db: Database): Service | undefined {
  const { baseUrl, imageBaseUrl } = serviceSettings(db);
  const address = imageBaseUrl || baseUrl;
  const found = findKey(db, imageKey, address) ?? findKey(db, serviceSetting, address);
  return isServiceAddress(address) ? { baseUrl: address, apiKey: found?.key } : undefined;
}
