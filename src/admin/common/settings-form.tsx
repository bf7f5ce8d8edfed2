// Settings of a tool that stand on its page: they follow what colleagues change, until somebody edits them.
import { useState } from 'react';
import { equal } from '#core/model/equal.ts';
import { words } from '#core/model/words.ts';
import type { ApiResult, RequestOptions } from '#core/network/index.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { notYet, useSaving } from '#core/ui/messages/use-saving.ts';
import { type FormField, missingIn, RecordField } from './form-fields.tsx';
import { saySaved } from './record-form.tsx';

/**
 * `T` is treated as a flat set of fields: a change is spread over the record as a whole, so a
 * nested value has to arrive complete.
 */
interface SettingsFormProps<T extends object> {
  /**
   * Shown as long as there is no draft; a new value from outside then appears by itself.
   */
  settings: T;
  fields: readonly FormField<T>[];
  /** @param opened the very object that the person began to edit, as `sendEdit` wants it */
  save: (opened: T, edited: T, attempt: RequestOptions) => Promise<ApiResult<unknown> | typeof notYet>;
}

/**
 * The first change freezes what was seen as `opened`. With settings {a: 1}, typing 2 gives opened
 * {a: 1} and edited {a: 2}; should a colleague then store 3, the form still shows 2, and `save`
 * still gets {a: 1} to compare with.
 */
export function SettingsForm<T extends object>({ settings, fields, save }: SettingsFormProps<T>) {
  const t = useTexts();
  // Undefined until the first change, and again after a save or a cancel.
  const [draft, setDraft] = useState<{ readonly opened: T; readonly edited: T }>();
  // Without a draft both are the same object, so they are equal and the bar stays away.
  const { opened, edited } = draft ?? { opened: settings, edited: settings };
  const opId = useAttempt(edited);
  const saving = useSaving();
  // `missingIn` gives undefined for a field that lacks nothing; what remains are names in three
  // languages, translated at the bar.
  const missing = fields.map((field) => missingIn(field, edited)).filter((name) => name !== undefined);
  const send = () =>
    void saving.save(
      async (signal) => {
        const answer = await save(opened, edited, { opId, signal });
        // Has to come before `dataOrThrow`, which expects an answer of the server, and this is
        // none.
        if (answer === notYet) return notYet;
        dataOrThrow(answer);
      },
      () => {
        // From here the form shows `settings` again, whatever they hold by then.
        setDraft(undefined);
        saySaved();
      },
    );
  return (
    <div className="flex flex-col gap-14">
      <div className="flex flex-col gap-14" inert={saving.busy}>
        {fields.map((field, place) => (
          <RecordField
            change={(part) => setDraft({ opened, edited: { ...edited, ...part } })}
            field={field}
            // biome-ignore lint/suspicious/noArrayIndexKey: the fields of a form keep their places
            key={place}
            record={edited}
          />
        ))}
      </div>
      {!equal(edited, opened) && (
        <SaveCancelBar
          missing={missing.map((name) => t(...name))}
          onCancel={() => {
            saving.cancel();
            setDraft(undefined);
          }}
          onSave={send}
          saveLabel={t(...words.save)}
          saving={saving.busy}
        />
      )}
    </div>
  );
}
