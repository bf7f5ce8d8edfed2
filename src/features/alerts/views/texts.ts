/*
 * Holds the alert wordings that views share, each taking the translator as an argument, so `tr`
 * serves outside components and `useTexts` inside.
 */
import type { Texts } from '#core/model/language.ts';

export const newAlertText = (t: Texts) => t('هشدار جدید', 'New alert', 'تنبيه جديد');
export const setAlertText = (t: Texts) => t('هشدار بگذار', 'Set an alert', 'ضع تنبيهًا');
export const alertsText = (t: Texts) => t('هشدارها', 'Alerts', 'التنبيهات');
export const noMatchText = (t: Texts) => t('هشداری با این مشخصات نیست', 'No matching alert', 'لا يوجد تنبيه مطابق');
