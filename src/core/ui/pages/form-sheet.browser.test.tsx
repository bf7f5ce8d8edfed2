/*
 * Drives the form sheet in a browser, from opening it to the value it closes with. The goal form
 * puts each save call into a shared array and the test settles the promise by hand, so the form
 * can be examined while a save is still pending. An entry exists only once Save has gone through,
 * so a test must press it before reading one. Two smaller components cover focus after a button
 * disappears and the tracking of unsaved work.
 */
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { stepBack } from '#core/navigation/navigator.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppTextField } from '../fields/app-text-field.tsx';
import { useFormState } from '../messages/form-state.ts';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { showAppSheet } from '../messages/sheets.ts';
import { useSaving } from '../messages/use-saving.ts';
import { showForTest } from '../testing.tsx';
import { FormSheet } from './form-sheet.tsx';
import { tourEvents } from './tour-target.tsx';

const button = (name: string) => page.getByRole('button', { name, exact: true });
const form = page.getByRole('dialog', { name: 'New goal' });
const field = page.getByRole('textbox', { name: 'Name' });
const question = page.getByRole('alertdialog');

/** What was sent, in order; the test answers. */
let sent: { name: string; signal: AbortSignal; answer: PromiseWithResolvers<string> }[];

function GoalForm() {
  const [name, setName] = useFormState('');
  // Each call adds its own entry with the name as it stood at that press: sent[0] is the first
  // try, sent[1] the retry.
  const save = (signal: AbortSignal) => {
    const answer = Promise.withResolvers<string>();
    sent.push({ name, signal, answer });
    return answer.promise;
  };
  return (
    <FormSheet missing={[!name && 'Name']} save={save} title="New goal" tour="hadaf.form">
      <AppTextField label="Name" onChanged={setName} value={name} />
    </FormSheet>
  );
}

beforeEach(() => {
  // The tests read entries by index from 0, so one left by an earlier test would shift them all.
  sent = [];
  showForTest(null);
});

test('a form names what is missing, saves once, and closes only when that worked', async () => {
  const told: string[] = [];
  tourEvents.listen((event) => told.push(event));
  const result = showAppSheet(() => <GoalForm />);
  await expect.element(form.getByText('Needed to save: Name')).toBeVisible();
  await expect.element(button('Save')).toBeDisabled();

  await field.fill('Bike');
  // The second click of the pair must not start another request; sent would then hold 2 entries.
  await userEvent.dblClick(button('Save'));
  expect(sent).toHaveLength(1);
  // A failure has to leave the sheet open with the typed name and the tour untold; the result
  // stays pending until the retry.
  sent[0]!.answer.reject(new Error('no room'));
  await expect.element(page.getByText('Save failed')).toBeVisible();
  await expect.element(field).toHaveValue('Bike');
  expect(told).toEqual([]);

  await button('Save').click();
  // The old message goes as soon as the retry starts: sent[1] is still unsettled here.
  await expect.element(page.getByText('Save failed')).not.toBeInTheDocument();
  sent[1]!.answer.resolve('goal 7');
  // The resolved value passes through finish in useForm, which tells the tour first and then
  // closes the sheet with it.
  expect(await result).toBe('goal 7');
  expect(told).toEqual(['hadaf.form.saved']);
});

test('while it is saving only "Cancel" reacts, and ends the request without another word', async () => {
  const result = showAppSheet(() => <GoalForm />);
  await field.fill('Bike');
  await button('Save').click();
  // Three ways out besides Cancel: Escape, the navigator's step back, and a click near the top
  // left corner, outside the form. None may close the sheet or raise the question about unsaved
  // work while the save is pending.
  for (const slip of [
    () => userEvent.keyboard('{Escape}'),
    () => stepBack(),
    () => userEvent.click(document.elementFromPoint(5, 5)!),
  ])
    await slip();
  await expect.element(button('Close').first()).toBeDisabled();
  // Inert fields keep the text from changing under a request that already carries it.
  expect(field.element().closest('[inert]')).not.toBeNull();
  await expect.element(question).not.toBeInTheDocument();
  await expect.element(form).toBeVisible();
  expect(sent[0]!.signal.aborted).toBe(false);

  await button('Cancel').click();
  // Cancel closes the sheet without a value, hence undefined.
  expect(await result).toBeUndefined();
  expect(sent[0]!.signal.aborted).toBe(true);
  // This rejection comes after the cancel and must not bring up the failure message.
  sent[0]!.answer.reject(new Error('cancelled'));
  await expect.element(form).not.toBeInTheDocument();
  await expect.element(page.getByText('Save failed')).not.toBeInTheDocument();
});

test('who listens gets to Save, hears there what is missing, and then that it was saved', async () => {
  // Polls, because the spoken text may appear only some time after the press.
  const heard = (text: string) =>
    expect.poll(() => document.querySelector('[data-spoken]')?.textContent).toContain(text);
  showAppSheet(() => <GoalForm />);
  await expect.element(button('Save')).toHaveAccessibleDescription('Needed to save: Name');
  // The waiting button must still take focus: Enter on it speaks the reason, and sent stays empty.
  (button('Save').element() as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  await heard('Needed to save: Name');
  expect(sent).toEqual([]);

  await field.fill('Bike');
  await button('Save').click();
  sent[0]!.answer.resolve('goal 7');
  await heard('Saved');
});

/**
 * Its offer removes itself when pressed, which takes the focused element off the page.
 */
function OfferForm() {
  const [isOffered, setOffered] = useState(true);
  return (
    <FormSheet save={() => true} title="New goal">
      {isOffered && <AppButton label="Take “Bike”" onPress={() => setOffered(false)} />}
    </FormSheet>
  );
}

test('an offer that goes with its choice leaves the keyboard in the form, not on the way out of it', async () => {
  showAppSheet(() => <OfferForm />);
  const offer = button('Take “Bike”');
  await expect.element(offer).toBeVisible();
  (offer.element() as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  await expect.element(button('Save')).toHaveFocus();
});

function PaymentCard() {
  // The change resolves at once, and a mock stands where useForm would pass the function that
  // closes the sheet, so this one stays open after Pay.
  const { save } = useSaving();
  return (
    <AppSheetFrame title="Dinner">
      <AppTextField initialText="100" label="Amount" />
      <AppButton label="Pay" onPress={() => void save(async () => {}, vi.fn())} />
    </AppSheetFrame>
  );
}

test('what was saved is no unsaved work, what is typed afterwards is', async () => {
  const amount = page.getByRole('textbox', { name: 'Amount' });
  const sheet = page.getByRole('dialog', { name: 'Dinner' });
  showAppSheet(() => <PaymentCard />);
  await amount.fill('60');
  await button('Pay').click();
  // 60 is saved and 40 typed after it, so stepping back has to raise the question. Continue keeps
  // the sheet; once 40 is paid too, the same step back closes it.
  await amount.fill('40');
  stepBack();
  await question.getByRole('button', { name: 'Continue' }).click();
  await button('Pay').click();
  stepBack();
  await expect.element(sheet).not.toBeInTheDocument();
});
