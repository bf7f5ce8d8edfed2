// Changes one fact about the household.
import { type ReactNode, useState } from 'react';
import { changeFact, type FactValue } from '#core/live/facts.ts';
import { factKindOf, factNumber } from '#core/model/fact-kinds.ts';
import type { Doc } from '#core/model/record.ts';
import { words } from '#core/model/words.ts';
import { useFactTexts } from '#core/money/fact-texts.ts';
import { TomanField } from '#core/money/toman-field.tsx';
import { tr, useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { PersianMonthNote } from '#core/ui/fields/persian-month-note.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { settleUndoMessage } from '#core/ui/messages/undo.tsx';

/**
 * Opens a sheet that adds or changes one fact; without a value it starts blank. The editor picks
 * its field by the kind of the fact, keeps typed text and chosen values in two separate states,
 * and merges them into one result to save. Saving first settles any waiting deletion, then sends
 * the change and reports the outcome. The sheet closes only after success, so a failed save leaves
 * the input in place.
 */
export const editFact = (key: string, value?: FactValue) =>
  showAppSheet((close) => <FactEditor factKey={key} onDone={close} value={value} />);

/** False after saying why it could not be saved. */
async function save(known: Doc, key: string, value: FactValue): Promise<boolean> {
  // A deletion that still waits would take the new value away with the old one.
  await settleUndoMessage();
  // `known` is the value the sheet opened with, sent along with the new one.
  const answer = await changeFact(known, key, value);
  if (answer.ok) showToast({ kind: 'success', title: tr('ذخیره شد', 'Saved', 'تم الحفظ') });
  else {
    const title = tr('ذخیره نشد؛ دوباره امتحان کن', 'Couldn’t save — try again', 'لم يُحفظ؛ حاول مجددًا');
    showSaveFailure(answer.error, title);
  }
  return answer.ok;
}

interface FactEditorProps {
  factKey: string;
  value: FactValue | undefined;
  onDone: () => void;
}

function FactEditor({ factKey: key, value, onDone }: FactEditorProps) {
  const t = useTexts();
  const { nameOf, optionName } = useFactTexts();
  // State without a setter freezes the opening value, so later renders can't alter what is
  // reported as known. A fact not yet set is recorded as null.
  const [known] = useState({ [key]: value ?? null });
  const [isSaving, setSaving] = useState(false);
  const [typed, setTyped] = useState(typeof value === 'number' ? String(value) : '');
  // Numbers live in `typed`, everything else here: 25 starts as '25' with null chosen, and true
  // starts as an empty text with true chosen.
  const [chosen, setChosen] = useState<FactValue | null>(typeof value === 'number' ? null : (value ?? null));
  const kind = factKindOf(key);
  const isTyped = kind?.type === 'number' || kind?.type === 'money';
  // A switch never touched counts as off, so a new yes/no fact can be saved as false right away.
  // The other kinds can yield null, which means no usable answer yet.
  const result = kind?.type === 'bool' ? chosen === true : isTyped ? factNumber(key, typed) : chosen;
  // Tests for null and the empty list, not for falsiness, because 0 and false are real answers.
  const isMissing = result === null || (Array.isArray(result) && result.length === 0);
  // The assertion on `result` counts on saving being held back while `missing` names the fact.
  const submit = async () => {
    setSaving(true);
    const isSaved = await save(known, key, result!);
    setSaving(false);
    if (isSaved) onDone();
  };
  // The names as they came in, which set the rows; `kept` holds those still switched on. A row
  // switched off therefore stays visible and can be switched back on.
  const several = Array.isArray(value) ? (value as readonly string[]) : [];
  const kept = Array.isArray(chosen) ? (chosen as readonly string[]) : [];
  let field: ReactNode;
  // Money comes first because `isTyped` is true for it as well.
  if (kind?.type === 'money') field = <TomanField onChanged={setTyped} value={typed} />;
  else if (isTyped) field = <AmountField decimal label={nameOf(key)} onChanged={setTyped} value={typed} />;
  else if (kind?.type === 'bool')
    field = <SwitchRow onChanged={setChosen} title={nameOf(key)} value={chosen === true} />;
  else if (kind?.options) {
    field = (
      <div className="flex flex-wrap gap-8">
        {Object.keys(kind.options).map((option) => (
          <ChoiceChip
            key={option}
            label={optionName(key, option)}
            onPress={() => setChosen(option)}
            selected={chosen === option}
          />
        ))}
      </div>
    );
  } else {
    // Filtering `several` keeps the original order: from A, B, C with A and C kept, turning B on
    // gives A, B, C and then turning A off gives B, C. Turning off the last one leaves an empty
    // list, which blocks saving.
    field = several.map((one) => (
      <SwitchRow
        key={one}
        onChanged={(isOn) => setChosen(several.filter((held) => (held === one ? isOn : kept.includes(held))))}
        title={one}
        value={kept.includes(one)}
      />
    ));
  }
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          missing={[isMissing && nameOf(key)]}
          onCancel={onDone}
          onSave={() => void submit()}
          saveLabel={t(...words.save)}
          saving={isSaving}
        />
      }
      title={nameOf(key)}
    >
      {field}
      {key === 'payday_day' && <PersianMonthNote />}
    </AppSheetFrame>
  );
}
