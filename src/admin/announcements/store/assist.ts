// Help with writing an announcement.
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import {
  type AnnouncementAssistAvailability,
  AnnouncementAssistKind,
  AnnouncementTone,
} from '#core/model/enums/staff.ts';
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import type { AssistRequest } from '#core/model/records/assist-request.ts';
import { ask, post, type RequestOptions } from '#core/network/index.ts';

export interface AssistStatus {
  readonly availability: AnnouncementAssistAvailability;
  readonly kinds: readonly AnnouncementAssistKind[];
  readonly tones: readonly AnnouncementTone[];
}

const availabilities: Readonly<Record<string, AnnouncementAssistAvailability>> = {
  disabled: 'disabled',
  not_configured: 'notConfigured',
};

/** Those that both know, in the order of the server; all of them when it names none. */
function named<T extends string>(all: readonly T[], sent: unknown): readonly T[] {
  const known = (Array.isArray(sent) ? sent : []).flatMap((name) => all.find((one) => one === name) ?? []);
  return known.length > 0 ? known : all;
}

export function readStatus(told: unknown): AssistStatus {
  const { status, available, kinds, tones } = docOf(told);
  return {
    availability: available === true ? 'ready' : (availabilities[textOf(status)] ?? 'unknown'),
    kinds: named(AnnouncementAssistKind, kinds),
    tones: named(AnnouncementTone, tones),
  };
}

/** Read anew each time that somebody asks for help. */
export const freshStatus = () =>
  serverSnapshot<AssistStatus>({ load: () => ask(readStatus, '/admin/announcement/ai/status'), freshFor: 0 });

export interface Suggestion {
  readonly title: string;
  readonly text: string;
}

export interface AssistAnswer {
  readonly suggestions: readonly Suggestion[];
  /** Who wrote them. */
  readonly model: string;
  /** So many others had failed. */
  readonly fallbacks: number;
}

const readAnswer = (told: unknown): AssistAnswer => {
  const { suggestions, model, fallbacks } = docOf(told);
  return {
    suggestions: listOf(suggestions, ({ title, text }) => ({ title: textOf(title), text: textOf(text) })).filter(
      ({ text }) => text !== '',
    ),
    model: textOf(model),
    fallbacks: wholeOrZero(fallbacks),
  };
};

/** The server gives up a little earlier. */
export const requestHelp = (request: AssistRequest, options: RequestOptions) =>
  post(readAnswer, '/admin/announcement/ai/assist', request, { ...options, timeoutMs: 115_000 });
