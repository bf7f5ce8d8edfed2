// The app may stand open in several tabs. Who signs in or out in one of them does so in all: the others begin afresh, so
// that none goes on in the name of somebody who has left.

let line: BroadcastChannel | undefined;

export function followOtherTabs() {
  line = new BroadcastChannel('varnu-session');
  line.onmessage = () => location.reload();
}

/** Once it is on the device who is signed in now. */
export const tellOtherTabs = () => line?.postMessage('session changed');
