// What the office switches on and off for everybody.
import { docOf, memberOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { officeService } from '#server/ai/service.ts';
import type { Routes } from '#server/api/server.ts';
import { unreadable } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';
import { switches, switchOf } from '../switches.ts';
import { agents } from './model-answer.ts';
import { mayRead, mayWrite, path } from './rights.ts';

const highestQuota = 5000;

/** What such a text sets the switch to; undefined where it cannot. */
function valueIn(text: string, usual: boolean | number): boolean | number | undefined {
  // Only the exact words count: 'true' gives true, 'false' gives false, and 'yes' gives undefined.
  if (typeof usual === 'boolean') return text === 'true' || (text === 'false' ? false : undefined);
  // Takes plain digits up to the limit: '250' gives 250, while '5001', '-1', '1.5' and an empty
  // text give undefined.
  return /^\d{1,4}$/.test(text) && Number(text) <= highestQuota ? Number(text) : undefined;
}

/**
 * Reads everything anew, so after a change the answer shows what is now in force. The model is the
 * first that would be asked, or empty if there is none. blindFallbackConfigured tells only that a
 * service is set up, not that an agent is enabled.
 */
function shown(db: Database): Doc {
  const [agent] = agents(db);
  return {
    enabled: switchOf(db, 'assistant.enabled'),
    configuredOn: true,
    model: agent?.model ?? '',
    dailyQuota: switchOf(db, 'assistant.dailyQuota'),
    layerCuratedEnabled: switchOf(db, 'assistant.layer.curated'),
    layerIntentEnabled: switchOf(db, 'assistant.layer.intent'),
    layerToolFirstEnabled: switchOf(db, 'assistant.layer.toolFirst'),
    degradedAnswerEnabled: switchOf(db, 'assistant.degraded.answer'),
    blindFallbackEnabled: switchOf(db, 'assistant.llm.blindFallback'),
    blindFallbackConfigured: officeService(db) !== undefined,
  };
}

export const switchRoutes: Routes = (app, { db }) => {
  app.get(`${path}/switches`, (request) => {
    mayRead(request);
    return { data: shown(db) };
  });
  app.put(`${path}/switches`, (request) => {
    mayWrite(request);
    const { key, value } = docOf(request.body);
    // The usual value does two jobs: it shows that the key is a known switch, and its type decides
    // how the text is read.
    const usual = memberOf<boolean | number>(switches, textOf(key));
    const wanted = usual === undefined ? undefined : valueIn(textOf(value), usual);
    // Compared with undefined because false and 0 are proper values. Nothing is written before
    // this, so a refused request changes no setting.
    if (wanted === undefined) throw unreadable(422);
    writeSetting(db, everybody, textOf(key), wanted);
    return { data: shown(db) };
  });
};
