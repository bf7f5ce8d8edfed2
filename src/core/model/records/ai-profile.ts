// How a feature of the office uses language models: which ones, how patiently, and in which voice.
import { AiEndpointMode, AiLinkRole } from '../enums/staff.ts';
import { numberOrNull } from '../json.ts';
import { among, anyTexts, lenient, lenientMany, lenientTextOr } from '../lenient-fields.ts';
import { byServer, type Doc, record } from '../record.ts';

const yes = lenient((value) => value !== false);
/** 0 and nothing mean the same: as it is for everybody. */
const own = lenient((value) => numberOrNull(value) || null);
const ownWhole = lenient((value) => Math.trunc(numberOrNull(value) ?? 0) || null);
const zeroOr = (value: unknown) => numberOrNull(value) ?? 0;

const part = <T>(read: (value: Doc) => T) => lenient((value) => read((value ?? {}) as Doc));
const textIn = (value: unknown) => (typeof value === 'string' ? value : '');

export const AiProfile = record(
  'AiProfile',
  {
    enabled: yes,
    endpointMode: among(AiEndpointMode, 'inherit'),
    baseUrl: lenientTextOr(''),
    model: lenientTextOr(''),
    fallbackModels: anyTexts,
    inheritFallback: yes,
    fastMode: yes,
    temperature: own,
    maxTokens: ownWhole,
    /** For each model. */
    timeoutSec: ownWhole,
    /** The voice and style guide. */
    instructions: lenientTextOr(''),
    /** Somebody set it up; everything in it is a default otherwise. */
    customized: byServer(yes),
    status: byServer(
      lenient((value) => (value === 'ready' || value === 'disabled' ? value : ('notConfigured' as const))),
    ),
    hasApiKey: byServer(yes),
    apiKeyHint: byServer(lenientTextOr('')),
    defaults: byServer(
      part((value) => ({
        instructions: textIn(value.instructions),
        temperature: zeroOr(value.temperature),
        maxTokens: zeroOr(value.maxTokens),
        timeoutSec: zeroOr(value.timeoutSec),
      })),
    ),
    /** The model of the article writer. */
    inherited: byServer(
      part((value) => ({ ready: value.ready === true, host: textIn(value.host), model: textIn(value.model) })),
    ),
    /** Who is asked, in this order. */
    chain: byServer(
      lenientMany((value) => ({
        model: textIn(value.model),
        host: textIn(value.host),
        role: AiLinkRole.find((role) => role === value.role) ?? 'primary',
        coolingDown: value.coolingDown === true,
      })),
    ),
    canSaveKey: byServer(yes),
  },
  {
    together: [['endpointMode', 'baseUrl', 'model']],
    finish(body, { baseUrl, model, instructions, temperature, maxTokens, timeoutSec }) {
      Object.assign(body, { baseUrl: baseUrl.trim(), model: model.trim(), instructions: instructions.trim() });
      Object.assign(body, {
        temperature: temperature ?? 0,
        maxTokens: maxTokens ?? 0,
        timeoutSec: timeoutSec ?? 0,
      });
    },
  },
);
export type AiProfile = ReturnType<typeof AiProfile.read>;

/** So long a guide may be, in characters. */
export const longestGuide = 4000;
export const mostFallbacks = 5;
