/*
 * Names a client by the label of its platform, followed by the app version in the language's
 * digits; an empty version drops out, so no space trails.
 */
import { localizedDigits } from '#core/model/format.ts';
import { platformLook } from '../../logic/kinds.ts';
import type { Client } from '../../logic/reports.ts';
import type { Writing } from '../../logic/texts.ts';

export const clientText = ({ platform, appVersion }: Client, { t, language }: Writing): string =>
  [t(...platformLook(platform).label), appVersion && localizedDigits(appVersion, language)].filter(Boolean).join(' ');
