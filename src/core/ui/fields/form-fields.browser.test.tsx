// The widgets of a form as a person uses them: keys, taps, the clipboard.
import { type Atom, atom, useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { appStore } from '#core/state/app-store.ts';
import { SaveCancelBar } from '../buttons/button-pair.tsx';
import { showForTest } from '../testing.tsx';
import { AmountField } from './amount-field.tsx';
import { AppTextField } from './app-text-field.tsx';
import { DateField } from './date-field.tsx';
import { showFieldErrors } from './field-focus.tsx';
import { OtpCodeField, type OtpCodeFieldProps } from './otp-code-field.tsx';
import { SelectField, type SelectOption } from './select-field.tsx';

/**
 * Persian is the language of all these tests, hence the Persian digits and button names they look
 * for.
 */
const show = (content: ReactNode) => showForTest(content, 'fa');
const field = (name: string) => page.getByRole('textbox', { name });
/**
 * Polled, since the focus often moves later than the key press: after a sheet has closed, or in
 * the next animation frame.
 */
const focused = () => expect.poll(() => document.activeElement);

// With nothing missing the road ends at "Save". With "Amount" missing it ends at "More", the first
// button behind the last field.
test.each([
  ['Save', []],
  ['More', ['Amount']],
])(
  'Enter leads through the form, opens the empty pickers on its way and goes on after a choice, at last to "%s"',
  async (last, missing) => {
    // One spy serves the pickers and "Save" alike, so the list of its calls also shows what was
    // not called.
    const chosen = vi.fn();
    show(
      <>
        <AppTextField label="Title" />
        <SelectField
          label="Account"
          onChanged={chosen}
          options={[
            { value: 1, label: 'Cash' },
            { value: 2, label: 'Card' },
          ]}
          value={null}
        />
        <DateField label="Date" onChanged={chosen} value={new Date(2024, 2, 20, 14, 30)} />
        <DateField label="End" onChanged={chosen} value={null} />
        <AppTextField clearable label="Note" value="-" />
        <button type="button">More</button>
        <SaveCancelBar missing={missing} onSave={chosen} saveLabel="Save" />
      </>,
    );
    // Enter in "Title" opens "Account", which is empty. After "Card" the road passes "Date", which
    // has a value, and opens "End"; confirming that leads to "Note".
    await field('Title').click();
    await userEvent.keyboard('{Enter}');
    await page.getByRole('option', { name: 'Card' }).click();
    await page.getByRole('button', { name: 'تأیید' }).click();
    // The second Enter has to wait until the focus has arrived here, or it would go to another
    // element.
    await focused().toBe(field('Note').element());
    await userEvent.keyboard('{Enter}');
    await focused().toBe(page.getByRole('button', { name: last }).element());
    // Two calls only, the account and the end date: the filled "Date" was not opened, and "Save"
    // got the focus without being pressed.
    expect(chosen.mock.calls).toEqual([[2], [expect.any(Date)]]);
  },
);

/**
 * Reads the options from an atom, so that a test can replace them while the sheet is open.
 */
const Accounts = ({ options }: { options: Atom<readonly SelectOption<number>[]> }) => (
  <SelectField label="Account" onChanged={() => {}} options={useAtomValue(options)} value={null} />
);

test('an open picker shows a list that arrives late', async () => {
  const options = atom<readonly SelectOption<number>[]>([]);
  show(<Accounts options={options} />);
  await page.getByRole('button', { name: 'Account' }).click();
  // The sheet stands open without a row at this moment; the new list must reach it without a
  // second tap.
  appStore().set(options, [{ value: 1, label: 'Cash' }]);
  await expect.element(page.getByRole('option', { name: 'Cash' })).toBeVisible();
});

test('the day wheel follows the length of the month', async () => {
  const chosen = vi.fn();
  // 19 April 2024 is 31 Farvardin 1403, the last day of a month of 31 days.
  show(<DateField label="Date" onChanged={chosen} value={new Date(2024, 3, 19)} />);
  await page.getByRole('button', { name: 'Date' }).click();
  const wheel = (name: string) => page.getByRole('listbox', { name });
  // Focuses the wheel directly, since a click could turn it as well.
  const turn = async (name: string, key: string) => {
    (wheel(name).element() as HTMLElement).focus();
    await userEvent.keyboard(key);
  };
  await expect.element(wheel('روز').getByRole('option', { selected: true })).toHaveTextContent('۳۱');
  // End goes to Esfand, the twelfth month. 1403 is a leap year, so it has 30 days and the 31 falls
  // back to 30.
  await turn('ماه', '{End}');
  await expect.element(wheel('روز').getByRole('option', { selected: true })).toHaveTextContent('۳۰');
  // One year on, 1404 is no leap year: Esfand ends with 29, and the day follows once more.
  await turn('سال', '{ArrowDown}');
  await expect.element(wheel('روز').getByRole('option', { selected: true })).toHaveTextContent('۲۹');
  await page.getByRole('button', { name: 'تأیید' }).click();
  // 29 Esfand 1404 is 20 March 2026. The single call shows that turning the wheels reports nothing
  // before the confirmation.
  expect(chosen).toHaveBeenCalledExactlyOnceWith(new Date(2026, 2, 20));
});

/**
 * Holds the value as a form would: what the field reports comes back to it as its new `value`.
 */
function Amount({ onChanged }: { onChanged: (value: string) => void }) {
  const [value, setValue] = useState('');
  const change = (next: string) => {
    onChanged(next);
    setValue(next);
  };
  return <AmountField label="Amount" onChanged={change} typicalAmount={1234} value={value} />;
}

test('an amount is grouped while typing, and a pasted fraction does not make it larger', async () => {
  const changed = vi.fn();
  show(<Amount onChanged={changed} />);
  const amount = field('Amount');
  await amount.click();
  // Typed key by key, the point is dropped and the digits after it still count, which gives 1234.
  await userEvent.keyboard('12.34');
  await expect.element(amount).toHaveValue('۱٬۲۳۴');
  const input = amount.element() as HTMLInputElement;
  input.setSelectionRange(1, 1);
  await userEvent.keyboard('۰');
  await expect.element(amount).toHaveValue('۱۰٬۲۳۴');
  expect(input.selectionStart).toBe(6);
  // The field shows Persian digits with separators, while the form receives plain Latin digits.
  expect(changed).toHaveBeenLastCalledWith('10234');

  // `fill` puts the whole text in at once, like a paste. Here the fraction goes with its point;
  // dropping only the point would make 1234550 of it.
  await amount.fill('12,345.50');
  expect(changed).toHaveBeenLastCalledWith('12345');
  // The button offers the typical amount, and a tap on it reports 1234 in place of 12345.
  await page.getByRole('button', { name: /منظورت/ }).click();
  expect(changed).toHaveBeenLastCalledWith('1234');
  // Neither the number of a card nor one digit after the other makes an amount that no account can hold.
  await amount.fill('6037991234567890');
  // The sixteen digits are refused as a whole and not cut short, so the earlier amount stays.
  await expect.element(amount).toHaveValue('۱٬۲۳۴');
});

test('a number shows the digits of the language and is given on in Latin ones', async () => {
  const changed = vi.fn();
  show(<AppTextField keyboardType="number" label="Serial" onChanged={changed} />);
  const serial = field('Serial');
  await serial.click();
  // Latin and Persian digits mixed in one entry end up as one row of Persian digits.
  await userEvent.keyboard('7۸9');
  await expect.element(serial).toHaveValue('۷۸۹');
  const input = serial.element() as HTMLInputElement;
  // The caret stands behind the first digit and has to stay with the typing: if it jumped to the
  // end after the 1, the result would be 71892 and not 71289.
  input.setSelectionRange(1, 1);
  await userEvent.keyboard('12');
  await expect.element(serial).toHaveValue('۷۱۲۸۹');
  expect(changed).toHaveBeenLastCalledWith('71289');
});

test('an error stays hidden until its field was touched or a save was refused', async () => {
  show(
    <>
      <AppTextField errorText="missing title" label="Title" />
      <AppTextField errorText="missing note" label="Note" />
      <button onClick={showFieldErrors} type="button">
        Save
      </button>
    </>,
  );
  // Gathers the visible messages in the order of the page; without a match it gives an empty list
  // and not null.
  const errors = () => document.body.textContent?.match(/missing (title|note)/g) ?? [];
  await field('Note').click();
  await expect.poll(errors).toEqual(['missing note']);
  // The click leaves "Title" untouched, so its message can only come from the refused save.
  await page.getByRole('button', { name: 'Save' }).click();
  await expect.poll(errors).toEqual(['missing title', 'missing note']);
  // Both fields are wrong; the focus goes to the first one in the form, not to the one last used.
  await focused().toBe(field('Title').element());
});

type CodeProps = Pick<OtpCodeFieldProps, 'onAutoFilled' | 'onCompleted'> & { received: Atom<string> };

const Code = ({ received, ...props }: CodeProps) => (
  <OtpCodeField {...props} autofocus codeSource={useAtomValue(received)} length={4} onChanged={() => {}} />
);

test('a one-time code is typed, corrected, pasted and received', async () => {
  const completed = vi.fn();
  const filled = vi.fn();
  const read = vi.spyOn(navigator.clipboard, 'readText');
  const received = atom('');
  const receive = (code: string) => appStore().set(received, code);
  show(<Code onAutoFilled={filled} onCompleted={completed} received={received} />);
  // Writes the boxes as one string with '_' for an empty one, so the position of each digit is
  // checked too.
  const boxes = () => [...document.querySelectorAll('input')].map((box) => box.value || '_').join('');
  await expect.poll(boxes).toBe('____');
  // The x is passed over, and the Arabic ٣ is shown as a Persian ۳.
  await userEvent.keyboard('۱x۲٣');
  await expect.poll(boxes).toBe('۱۲۳_');
  // The two deletions take away the 3 and the 2, and the 9 then stands in the second box.
  await userEvent.keyboard('{Backspace}{Backspace}9');
  await expect.poll(boxes).toBe('۱۹__');

  // The digits are picked out of the message around them, 123456, and the first four fill the
  // boxes in place of what was typed.
  read.mockResolvedValue('کد ورود: ۱۲-۳۴-۵۶');
  await page.getByRole('button', { name: 'چسباندن کد' }).click();
  await expect.poll(boxes).toBe('۱۲۳۴');
  read.mockResolvedValue('no digits');
  await page.getByRole('button', { name: 'چسباندن کد' }).click();
  receive('98765');
  receive('9876');
  await expect.poll(boxes).toBe('۹۸۷۶');
  // One call for the paste and one for the received code. Three typed digits do not complete a
  // code of four, and a clipboard without digits adds no call.
  expect(completed.mock.calls).toEqual([['1234'], ['9876']]);
  // Pasting and receiving both count as filled automatically; typing does not.
  expect(filled).toHaveBeenCalledTimes(2);
});
