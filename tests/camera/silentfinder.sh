#!/bin/sh
# A face finder that never answers.
exec sleep 600
