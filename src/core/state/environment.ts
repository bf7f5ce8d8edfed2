// What the build and the place it is served from fix for the whole run.
import { startUpProvider } from './app-store.ts';

export interface AppEnvironment {
  readonly flavor: 'prod';
  readonly apiBaseUrl: string;
  readonly wsBaseUrl: string;
  readonly appName: string;
  readonly appVersion: string;
  readonly enableLogging: boolean;
  readonly enableDevTools: boolean;
  readonly downloadPageUrl: string;
  readonly storePackageId: string;
  readonly updateChannelRaw: string;
}

export const appEnvironmentProvider = startUpProvider<AppEnvironment>('appEnvironmentProvider');

/** The app is served by its own server, so the server is where the page came from. */
export function buildEnvironment(origin: string): AppEnvironment {
  return {
    flavor: 'prod',
    apiBaseUrl: `${origin}/api/v1`,
    wsBaseUrl: `${origin.replace(/^http/, 'ws')}/ws/connect`,
    appName: 'وارنو',
    appVersion: '1.0.54.0',
    enableLogging: false,
    enableDevTools: false,
    downloadPageUrl: `${origin}/download`,
    storePackageId: 'ir.varnudex.app',
    updateChannelRaw: 'auto',
  };
}

/** The version without a build suffix, as the server and the reports want it. */
export const telemetryAppVersion = (environment: AppEnvironment) => environment.appVersion.split('+')[0]!;
