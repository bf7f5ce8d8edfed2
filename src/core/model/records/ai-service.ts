// The service of language models that the office has set up for articles, and what holds without it.
import { numberOrNull } from '../json.ts';
import { filledText, lenient, lenientTextOr, yes } from '../lenient-fields.ts';
import { byServer, type Doc, isDoc, record } from '../record.ts';

/** Null: as the server does it by itself. */
const choice = lenient((value) => (typeof value === 'boolean' ? value : null));
const wholeOr = (fallback: number) => lenient((value) => Math.trunc(numberOrNull(value) ?? fallback));
const part = <T>(read: (value: Doc) => T) => lenient((value) => read(isDoc(value) ? value : {}));
const textIn = (value: unknown) => (typeof value === 'string' ? value : '');

export const usualTimeout = 300;

export const AiService = record(
  'AiService',
  {
    baseUrl: lenientTextOr(''),
    model: lenientTextOr(''),
    /** For whole articles; the other one without it. */
    writerModel: lenientTextOr(''),
    timeoutSec: wholeOr(usualTimeout),
    /** 0: as the service likes. */
    temperature: lenient((value) => numberOrNull(value) ?? 0),
    maxTokens: wholeOr(0),
    /** The address of the texts without one. */
    imageBaseUrl: lenientTextOr(''),
    imageAuto: choice,
    watermarkEnabled: choice,
    watermarkPosition: filledText,
    coverTemplate: filledText,
    hasApiKey: byServer(yes),
    apiKeyHint: byServer(lenientTextOr('')),
    hasImageApiKey: byServer(yes),
    imageApiKeyHint: byServer(lenientTextOr('')),
    canSaveKey: byServer(lenient((value) => value !== false)),
    /** "db" for what somebody set up. */
    source: byServer(lenient((value) => (value === 'db' ? value : 'config'))),
    effective: byServer(
      part((value) => ({
        baseUrl: textIn(value.baseUrl),
        model: textIn(value.model),
        writerModel: textIn(value.writerModel) || textIn(value.model),
        ready: value.ready === true,
      })),
    ),
    effectiveImage: byServer(
      part((value) => ({
        baseUrl: textIn(value.baseUrl),
        auto: value.auto === true,
        watermarkEnabled: value.watermarkEnabled === true,
        watermarkPosition: textIn(value.watermarkPosition),
        coverTemplate: textIn(value.coverTemplate),
      })),
    ),
  },
  {
    together: [['baseUrl', 'model']],
    finish(body, { baseUrl, model, writerModel, imageBaseUrl }) {
      for (const [name, text] of Object.entries({ baseUrl, model, writerModel, imageBaseUrl }))
        body[name] = text.trim();
    },
  },
);
export type AiService = ReturnType<typeof AiService.read>;

export const watermarkPositions = ['bottom_left', 'bottom_right'] as const;
export const coverTemplates = ['side', 'card', 'band', 'rotate'] as const;
