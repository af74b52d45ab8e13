/** Debian's packages, for browsers that the tests lack. */
import { execFileSync } from "node:child_process";
import { existsSync } from "node:fs";

/** Root alone may. */
export const canInstall = process.getuid?.() === 0 && existsSync("/usr/bin/apt-get");

/** Throws where they can't be had. @param {string[]} names */
export function install(...names) {
  // Some packages ask questions while they are installed.
  const env = { ...process.env, DEBIAN_FRONTEND: "noninteractive" };
  for (const values of [["update"], ["install", "-y", ...names]]) {
    execFileSync("apt-get", [...values, "-qq"], { stdio: "inherit", env });
  }
}
